namespace Vantro.Client.Audio;

/// <summary>What is only heard in one section. Each section has a table of its own.</summary>
public class SectionSpecificAudioIndex : AudioIndex<SectionSpecificAudioDefinition>
{
    [Stored] SectionID _section;

    public SectionID Section => _section;
    public override bool HasDefinitionSubType => true;
    public override long DefinitionSubType => (long)_section;
}
