namespace Vantro.Client.Audio;

/// <summary>What is heard in many screens.</summary>
public class CommonAudioIndex : AudioIndex<CommonUIAudioDefinition>;
