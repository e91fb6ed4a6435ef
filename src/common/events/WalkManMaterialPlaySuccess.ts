/** The listening player has started a material. */
export class WalkManMaterialPlaySuccess {}
