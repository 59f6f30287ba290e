using Vantro.Client.Sections;
using Vantro.Engine;

namespace Vantro.Client.Audio;

public class SectionSpecificAudioDefinition : AudioDefinition
{
    [Stored] SectionID _section;

    public SectionID Section => _section;
}
