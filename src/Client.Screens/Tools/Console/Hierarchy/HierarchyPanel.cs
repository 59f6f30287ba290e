/*
 * Lists the scene objects as a foldable tree and shows the state of the chosen one. List walks
 * from the roots through the open lines and refills the scroller; it runs on enabling, after a
 * press, copy, pick or switch, and otherwise when Pace has passed. Lines are kept in _known by
 * object, so what is open outlasts each listing. The choice itself lives only in the Target of
 * _state.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>All objects of the game as a tree, and how the chosen one stands. An element can be picked on the screen, switched off, and watched.</summary>
public sealed class HierarchyPanel : Behaviour, IInspectorLines
{
    const double Pace = 1;

    [Stored] SmartScroller _tree;
    [Stored] OnScreenLog _state;
    [Stored] Label _news;

    readonly Dictionary<SceneObject, InspectorLine> _known = [];
    double _nextLook;

    SceneObject? Chosen => _state.Target;

    static IEnumerable<SceneObject> Roots => Scenes.Loaded.Append(Scenes.Kept).SelectMany(static scene => scene.Roots);

    protected override void OnEnabled() => List();

    protected override void OnUpdate()
    {
        if (Clock.RealTime >= _nextLook)
            List();
    }

    public void Press(InspectorLine line)
    {
        // Must come before Choose, which lists the tree with the new fold.
        line.IsOpen = !line.IsOpen;
        Choose((SceneObject)line.Subject);
    }

    public void Copy(InspectorLine line)
    {
        Choose((SceneObject)line.Subject);
        Clipboard.Text = _state.BuildString();
    }

    public void Pick() => GetComponentInParent<DebugConsoleRoot>()!.Picker.Pick(Show);

    public void Switch()
    {
        if (Chosen != null)
            Chosen.SetActive(!Chosen.ActiveSelf);
        List();
    }

    /// <summary>Tells from now on who switches it on or off.</summary>
    public void Watch()
    {
        if (Chosen == null || Chosen.TryGetComponent<EnableLogger>(out _))
            return;

        // The newest change goes on top. The logger stays on the object, so the check above keeps
        // a second call from reporting each change twice.
        Chosen.AddComponent<EnableLogger>().Changed += text => _news.Text = $"{text}\n\n{_news.Text}";
        _news.Text = $"{Chosen.Name} is watched.\n{_news.Text}";
    }

    void Show(SceneObject picked)
    {
        // Ancestors must be open before Choose lists the tree, or the picked object would have no
        // line to scroll to.
        for (var at = picked.Transform.Parent; at != null; at = at.Parent)
            LineOf(at.SceneObject, 0).IsOpen = true;
        Choose(picked);
        _tree.TryScrollToElement(LineOf(picked, 0), 0.5f, 0.5f, 0, null);
    }

    void Choose(SceneObject chosen)
    {
        _state.Target = chosen;
        List();
    }

    void List()
    {
        _nextLook = Clock.RealTime + Pace;
        // Without this the dictionary would hold destroyed objects and their lines for good.
        foreach (var gone in _known.Keys.Where(static at => at.IsDestroyed).ToList())
            _known.Remove(gone);
        var lines = new List<InspectorLine>();
        foreach (var root in Roots)
            Add(root, 0, lines);
        _tree.Refill(this, lines);
    }

    void Add(SceneObject at, int depth, List<InspectorLine> lines)
    {
        var line = LineOf(at, depth);
        line.IsChosen = at == Chosen;
        lines.Add(line);
        if (!line.IsOpen)
            return;
        foreach (var child in at.Transform.Children)
            Add(child.SceneObject, depth + 1, lines);
    }

    /// <summary>The line of an object, kept as long as nothing of it changes, so that only few are drawn anew.</summary>
    InspectorLine LineOf(SceneObject at, int depth)
    {
        var (detail, isLeaf) = (at.ActiveInHierarchy ? "" : "off", at.Transform.Children.Count == 0);
        // Depth 0 stands for "not known" when Show asks, and so never replaces a line. If Show
        // makes a line with 0 for an object three steps down, Add then asks with 3, and the new
        // line takes over IsOpen.
        if (!_known.TryGetValue(at, out var line) || depth > 0 && line.Depth != depth || line.Detail != detail || line.IsLeaf != isLeaf)
            _known[at] = line = new InspectorLine(at, at.Name, detail, depth, isLeaf) { IsOpen = line?.IsOpen == true };
        return line;
    }
}
