/*
 * Gives battle sounds their own type, by which FabricPrefabLoader looks them up.
 */
namespace Vantro.Client.Audio;

public class BattleAudioDefinition : AudioDefinition;
