using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>What the servers have answered, the newest first, and the reply that the developer has picked as a tree.</summary>
public sealed class TrafficInspectorPanel : Behaviour, IInspectorLines
{
    [Stored] SmartScroller _replies;
    [Stored] SmartScroller _tree;
    [Stored] Label _title;
    [Stored] Label _note;

    List<InspectorLine> _listed = [];
    List<InspectorLine> _nodes = [];

    protected override void OnEnabled()
    {
        TrafficLog.Changed += List;
        List();
    }

    protected override void OnDisabled() => TrafficLog.Changed -= List;

    public void Press(InspectorLine line)
    {
        if (line.Subject is LogEntry reply)
            Choose(line, reply);
        else
            Unfold(line, (LogTreeNode)line.Subject);
    }

    public void Copy(InspectorLine line)
    {
        var node = line.Subject as LogTreeNode;
        if (line.Subject is LogEntry reply)
        {
            reply.Parse(false);
            node = reply.LogTreeNode;
        }

        var text = new StringBuilder();
        node?.CopyRecursive(text, 0);
        Clipboard.Text = text.ToString();
        _note.Text = $"Copied {text.Length:N0} characters";
    }

    /// <summary>Lines that are there already stay the same, and so does the one that is picked.</summary>
    void List()
    {
        var known = _listed.ToDictionary(static line => line.Subject);
        _listed = TrafficLog.Entries.Reverse().Select(entry => known.GetValueOrDefault(entry) ?? Line(entry)).ToList();
        _replies.Refill(this, _listed);
    }

    InspectorLine Line(LogEntry entry) => new(entry, PathOf(entry), $"{entry.ResponseSizeInBytes / 1024f:N1} KB   {entry.Ping} ms", 0, isLeaf: true);

    static string PathOf(LogEntry entry) => Uri.TryCreate(entry.URL, UriKind.Absolute, out var address) ? address.PathAndQuery : entry.URL;

    void Choose(InspectorLine chosen, LogEntry reply)
    {
        foreach (var line in _listed)
            line.IsChosen = line == chosen;
        _replies.Refill(this, _listed);

        reply.Parse(false);
        _title.Text = chosen.Text;
        _note.Text = reply.ParseError != "" ? reply.ParseError : $"{reply.DataOrigin}   {reply.ResponseDataType}   {reply.ResponseTimeStamp:HH:mm:ss}";
        _nodes = [];
        _tree.ClearAndGenerateContents(this, _nodes);
        if (reply.LogTreeNode is not { } root)
            return;

        _nodes.Add(Line(root, 0));
        Unfold(_nodes[0], root);
    }

    InspectorLine Line(LogTreeNode node, int depth) => new(node, node.Data, "", depth, node.IsLeafNode);

    void Unfold(InspectorLine line, LogTreeNode node)
    {
        if (line.IsLeaf)
            return;

        var next = _nodes.IndexOf(line) + 1;
        line.IsOpen = !line.IsOpen;
        if (line.IsOpen)
            _nodes.InsertRange(next, (node.ParseChildren() ?? []).Select(child => Line(child, line.Depth + 1)));
        else
            _nodes.RemoveRange(next, _nodes.Skip(next).TakeWhile(below => below.Depth > line.Depth).Count());
        _tree.Refill(this, _nodes);
    }
}
