using Vantro.Client.AssetLookup;
using Vantro.Client.Sections;
using Vantro.Engine;

namespace Vantro.Client.Audio;

/// <summary>What is only heard in one section. Each section has a table of its own.</summary>
public class SectionSpecificAudioIndex : AssetIndex<SectionSpecificAudioDefinition>
{
    [Stored] SectionID _section;

    public override KeyTypes PrimaryKey => KeyTypes.String;
    public override bool HasDefinitionSubType => true;
    public override long DefinitionSubType => (long)_section;
}
