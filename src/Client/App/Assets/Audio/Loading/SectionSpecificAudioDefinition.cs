namespace Vantro.Client.Audio;

public class SectionSpecificAudioDefinition : AudioDefinition
{
    [Stored] SectionID _section;

    public SectionID Section => _section;
}
