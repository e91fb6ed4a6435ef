/** The server has counted a play of a material. */
export class WalkManMaterialAddPlayNum {
  constructor(
    readonly playNum: number,
    readonly materialId: string,
    readonly albumId: string,
  ) {}
}
