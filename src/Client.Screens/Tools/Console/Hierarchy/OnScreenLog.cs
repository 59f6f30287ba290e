/*
 * Writes an object and all below it as indented text, with the component states that four flags
 * let through. A new Target, enabling, a flipped flag and the frame count all lead to Refresh,
 * which labels the buttons and fills the text label from BuildString. BuildString empties the one
 * shared builder, and WalkHierarchy appends to it, each parent before its children.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>Tells the state of an object and of all below it: its canvas, its group, where it stands. It looks anew every so many frames.</summary>
public sealed class OnScreenLog : Behaviour
{
    /// <summary>
    /// Takes object, component, property and value, as in "Menu - CanvasGroup.alpha = 0.5". The
    /// line break is part of it.
    /// </summary>
    const string NameComponentVariableStateFormat = "{0} - {1}.{2} = {3}\n";

    /// <summary>More than this nobody reads on the screen.</summary>
    const int Longest = 20_000;

    [Stored] bool _canvas;
    [Stored] bool _canvasGroup;
    [Stored] bool _animator;
    [Stored] bool _rectTransform = true;
    /// <summary>
    /// Counted in updates since the last refresh, whatever caused that one. With 1 or less, each
    /// update refreshes.
    /// </summary>
    [Stored] int _frameUpdateInterval = 60;
    [Stored] Label _text;
    [Stored] Label _canvasButton;
    [Stored] Label _canvasGroupButton;
    [Stored] Label _animatorButton;
    [Stored] Label _rectTransformButton;

    readonly StringBuilder _builder = new();
    SceneObject? _target;
    int _frameIntervalCount;

    /// <summary>What it tells of.</summary>
    public SceneObject? Target
    {
        get => _target;
        set
        {
            _target = value;
            // Shows the new object at once rather than at the end of the interval. Setting the
            // same object again also refreshes.
            Refresh();
        }
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnUpdate()
    {
        if (++_frameIntervalCount >= _frameUpdateInterval)
            Refresh();
    }

    public void FlipCanvas() => Flip(ref _canvas);

    public void FlipCanvasGroup() => Flip(ref _canvasGroup);

    public void FlipAnimator() => Flip(ref _animator);

    public void FlipRectTransform() => Flip(ref _rectTransform);

    /// <summary>
    /// Walks the objects anew, so the result is their state at this moment, uncut, and can differ
    /// from what the label shows. Empty without a target.
    /// </summary>
    public string BuildString()
    {
        _builder.Clear();
        var indentCount = 0;
        if (_target != null)
            WalkHierarchy(ref indentCount, _target);
        return _builder.ToString();
    }

    void Flip(ref bool flag)
    {
        flag = !flag;
        Refresh();
    }

    void Refresh()
    {
        _frameIntervalCount = 0;
        _canvasButton.Text = $"Canvas {Sign(_canvas)}";
        _canvasGroupButton.Text = $"Canvas Group {Sign(_canvasGroup)}";
        _animatorButton.Text = $"Animator {Sign(_animator)}";
        _rectTransformButton.Text = $"Rect Transform {Sign(_rectTransform)}";
        var text = BuildString();
        // A text of exactly 20,000 characters stays whole; a longer one loses its end and gets a
        // line with an ellipsis.
        _text.Text = text.Length > Longest ? text[..Longest] + "\n…" : text;

        static string Sign(bool flag) => flag ? "Y" : "N";
    }

    void WalkHierarchy(ref int indentCount, SceneObject at)
    {
        // Raised here and lowered at the end, so siblings share a level: the target has 1, its
        // children 2.
        indentCount++;
        StartLine(indentCount).Append(at.Name).Append(at.ActiveSelf ? "\n" : " (off)\n");
        if (_canvas)
            AddState<Canvas>(indentCount, at, "No Canvas on ",
                static canvas => [("enabled", canvas.Enabled), ("worldCamera", canvas.Camera != null ? canvas.Camera.Name : null),
                ("sorting", $"{canvas.SortingLayer} {canvas.SortingOrder}")]);
        if (_canvasGroup)
            AddState<CanvasGroup>(indentCount, at, "No Canvas Group on ", static group => [("alpha", group.Alpha), ("blocksRaycasts", group.BlocksRaycasts), ("interactable", group.Interactable)]);
        if (_animator)
            AddState<Animator>(indentCount, at, "No Animator on ", static animator => [("enabled", animator.Enabled)]);
        if (_rectTransform)
        {
            AddState<RectTransform>(indentCount, at, "No Rect Transform on ", static rect =>
            [
                ("anchoredPosition", rect.AnchoredPosition), ("size", rect.Size), ("anchorMax", rect.AnchorMax), ("anchorMin", rect.AnchorMin), ("pivot", rect.Pivot),
                ("localPosition", rect.LocalPosition), ("localRotation", rect.LocalRotation), ("localScale", rect.LocalScale)
            ]);
        }

        foreach (var child in at.Transform.Children)
            WalkHierarchy(ref indentCount, child.SceneObject);
        indentCount--;
    }

    /// <summary>
    /// Adds one line for each pair that the function returns, or a single line made of the "none"
    /// text and the object's name when the component is lacking. The function is called only with a
    /// component that exists.
    /// </summary>
    void AddState<T>(int indent, SceneObject at, string none, System.Func<T, (string Name, object? Value)[]> states) where T : class
    {
        if (at.GetComponent<T>() is not { } component)
        {
            StartLine(indent).Append(none).Append(at.Name).Append('\n');
            return;
        }

        foreach (var (name, value) in states(component))
            StartLine(indent).AppendFormat(CultureInfo.InvariantCulture, NameComponentVariableStateFormat, at.Name, typeof(T).Name, name, Text(value));
    }

    /// <summary>
    /// Level 1 gets no indent, level 3 gets 3 * (3 - 1) = 6 spaces. A level below 1 would make
    /// Append throw.
    /// </summary>
    StringBuilder StartLine(int tabCount) => _builder.Append(' ', 3 * (tabCount - 1));

    /// <summary>
    /// Keeps the decimal point whatever the device's language. Vectors and rotations are rounded to
    /// one decimal, so 0.04 reads 0.0; a plain number such as alpha isn't rounded.
    /// </summary>
    static string Text(object? value) => value switch
    {
        null => "null",
        Vector2 v => string.Create(CultureInfo.InvariantCulture, $"({v.X:F1}, {v.Y:F1})"),
        Vector3 v => string.Create(CultureInfo.InvariantCulture, $"({v.X:F1}, {v.Y:F1}, {v.Z:F1})"),
        Quaternion q => string.Create(CultureInfo.InvariantCulture, $"({q.X:F1}, {q.Y:F1}, {q.Z:F1}, {q.W:F1})"),
        _ => string.Create(CultureInfo.InvariantCulture, $"{value}")
    };
}
