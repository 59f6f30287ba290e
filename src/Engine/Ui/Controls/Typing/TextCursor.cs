using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine.Text;

namespace Vantro.Engine.Ui;

/// <summary>Draws the caret, the selection and the line under composed text, behind the letters of a text field.</summary>
internal sealed class TextCursor : Graphic
{
    private readonly List<TextRect> selection = [];
    private readonly List<TextRect> composition = [];
    private Rect? caret;
    private Color caretColor, selectionColor;
    private TextRect text;

    public void Show(Rect? caretArea, Color ofCaret, Color ofSelection)
    {
        if ((caret, caretColor, selectionColor) != (caretArea, ofCaret, ofSelection))
        {
            (caret, caretColor, selectionColor) = (caretArea, ofCaret, ofSelection);
            MarkDirty();
        }
    }

    /// <summary>Takes the areas from the text's layout.</summary>
    public void Mark(TextLayout layout, int start, int end, int composedStart, int composedEnd)
    {
        text = layout.Area;
        selection.Clear();
        composition.Clear();
        layout.AppendAreas(start, end, selection);
        layout.AppendAreas(composedStart, composedEnd, composition);
        MarkDirty();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var origin = new Vector2(UiTransform!.Rect.Min.X, UiTransform.Rect.Max.Y);
        foreach (var area in selection)
        {
            Add(new Rect(area.Left, area.Bottom, area.Width, area.Height), selectionColor);
        }

        foreach (var area in composition)
        {
            Add(new Rect(area.Left, area.Bottom, area.Width, 1.5f), caretColor);
        }

        if (caret is { } line)
        {
            Add(line, caretColor);
        }

        void Add(Rect area, Color color) => mesh.AddQuad(area with { Min = area.Min + origin }, default, color);
    }

    protected override float Overhang => 4 + Label.Beyond(text, UiTransform!.Rect);

    private protected override Matrix3x2 Placement => UiTransform!.ToScreenReadably;
}
