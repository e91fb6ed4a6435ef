import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'

// From here on they hear the host, each in its turn. A screen that needs one of them earlier makes it by itself.
void RevirovIDAviVUDUvizad.shared
void ZadarezEZIdodirIzozoRavedo.shared
void FlutterEvaluatePluginV2.shared.channel
