namespace Vantro.Client.Audio;

/// <summary>What is heard in a battle.</summary>
public class BattleAudioIndex : AudioIndex<BattleAudioDefinition>;
