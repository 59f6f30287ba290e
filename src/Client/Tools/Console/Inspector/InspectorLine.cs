namespace Vantro.Client.Tools;

/// <summary>What a line of the inspector says.</summary>
/// <param name="subject">A reply, or a node of its tree.</param>
/// <param name="depth">Steps below the root.</param>
public sealed class InspectorLine(object subject, string text, string detail, int depth, bool isLeaf)
{
    public object Subject => subject;
    public string Text => text;
    public string Detail => detail;
    public int Depth => depth;
    public bool IsLeaf => isLeaf;

    /// <summary>The node is unfolded, or the reply is the one on view.</summary>
    public bool IsOpen { get; set; }
}
