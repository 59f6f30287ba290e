namespace Vantro.Client.Sections;

/// <summary>A section to go to, and what to show there.</summary>
public struct SectionData
{
    public SectionID Section;
    public object? Parameter;
    public bool Force;

    public override string ToString() => $"section: {Section} force: {Force}";
}
