/*
 * Gives common interface sounds their own type for lookup by FabricPrefabLoader.
 */
namespace Vantro.Client.Audio;

public class CommonUIAudioDefinition : AudioDefinition;
