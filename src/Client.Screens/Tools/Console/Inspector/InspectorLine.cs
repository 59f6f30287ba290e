namespace Vantro.Client.Tools;

/// <summary>What a line of a list or tree says.</summary>
/// <param name="subject">What it stands for: a reply, a node of its tree, an object of the scene.</param>
/// <param name="depth">Steps below the root.</param>
public sealed class InspectorLine(object subject, string text, string detail, int depth, bool isLeaf)
{
    public object Subject => subject;
    public string Text => text;
    public string Detail => detail;
    public int Depth => depth;
    public bool IsLeaf => isLeaf;

    /// <summary>What stands below it is shown.</summary>
    public bool IsOpen { get; set; }

    public bool IsChosen { get; set; }
}
