using System.Collections.Generic;
using System.Text;

namespace Vantro.Client.TrafficInspector;

/// <summary>A piece of a reply. It makes its children anew each time somebody asks for them, so that a reply of megabytes costs nothing while it is folded.</summary>
public abstract class LogTreeNode
{
    /// <summary>What stands in its line. Passwords, keys and session ids are masked.</summary>
    public virtual string Data => "";

    public virtual bool IsLeafNode => true;

    /// <summary>Null when nothing lies below it.</summary>
    public virtual List<LogTreeNode>? ParseChildren() => null;

    /// <summary>Adds a line for the node and for each one below it, with a tab for each step down.</summary>
    public void CopyRecursive(StringBuilder copyResult, int indentation)
    {
        copyResult.Append('\t', indentation).AppendLine(Data);
        foreach (var child in ParseChildren() ?? [])
            child.CopyRecursive(copyResult, indentation + 1);
    }
}
