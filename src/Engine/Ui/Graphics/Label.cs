using System;
using System.Numerics;
using Vantro.Engine.Text;

namespace Vantro.Engine.Ui;

/// <summary>A text with colours, pictures and links in it.</summary>
public class Label : Graphic, ILayoutElement
{
    /// <summary>Pixels of the font size below which capitals are hard to read.</summary>
    private const float Readable = 9;

    /// <summary>The width of a capital, in parts of the font size.</summary>
    private const float Capital = 0.62f;

    /// <summary>The room that capitals keep between them, in parts of the font size.</summary>
    private const float Apart = 0.025f;

    /// <summary>A text that is so much larger than its surroundings looks blurred with their letters.</summary>
    private const float Enlarged = 1.1f;

    [Stored] private string text = "";
    [Stored] private string font = "ui";
    [Stored] private float size = 24;
    [Stored] private FontStyle fontStyle;
    [Stored] private TextAlignment align;
    [Stored] private VerticalAlignment verticalAlign = VerticalAlignment.Middle;
    [Stored] private bool wrap = true;
    [Stored] private TextOverflow overflow;
    [Stored] private int maxLines;
    [Stored] private bool autoSize;
    [Stored] private float minSize = 12;
    [Stored] private float maxSize = 72;
    [Stored] private float lineSpacing = 1;
    [Stored] private float letterSpacing;
    [Stored] private bool richText = true;

    /// <summary>Digits of one width, so that counting numbers stand still.</summary>
    [Stored] private bool tabular;

    /// <summary>Width of a rim or glow behind the letters, and how softly it ends, in units.</summary>
    [Stored] private float rim;
    [Stored] private float glow;
    [Stored] private Color rimColor = Color.Black;
    private readonly DrawnText drawn = new();
    private Vector2 preferred;

    /// <summary>The growth for which the preferred size was measured; 0 while nobody has asked for that.</summary>
    private float measuredGrowth;
    private int drawnLayout = -1;

    /// <summary>The lines were set anew.</summary>
    public event Action<Label>? LayoutChanged;

    public string Text { get => text; set => Set(ref text, value ?? ""); }

    /// <summary>Name of a font family of the game.</summary>
    public string Font { get => font; set => Set(ref font, value); }

    public float Size { get => size; set => Set(ref size, value); }

    public FontStyle FontStyle { get => fontStyle; set => Set(ref fontStyle, value); }

    public TextAlignment Align { get => align; set => Set(ref align, value); }

    public VerticalAlignment VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }

    public bool Wrap { get => wrap; set => Set(ref wrap, value); }

    public TextOverflow Overflow { get => overflow; set => Set(ref overflow, value); }

    /// <summary>0 for any number of lines.</summary>
    public int MaxLines { get => maxLines; set => Set(ref maxLines, value); }

    /// <summary>Takes the largest size between <see cref="MinSize"/> and <see cref="MaxSize"/> that fits.</summary>
    public bool AutoSize { get => autoSize; set => Set(ref autoSize, value); }

    public float MinSize { get => minSize; set => Set(ref minSize, value); }

    public float MaxSize { get => maxSize; set => Set(ref maxSize, value); }

    /// <summary>Distance of the lines as a multiple of the font's own.</summary>
    public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }

    /// <summary>In parts of the font size.</summary>
    public float LetterSpacing { get => letterSpacing; set => Set(ref letterSpacing, value); }

    public bool Tabular { get => tabular; set => Set(ref tabular, value); }

    public float Rim { get => rim; set => Set(ref rim, value); }

    public float Glow { get => glow; set => Set(ref glow, value); }

    public Color RimColor { get => rimColor; set => Set(ref rimColor, value); }

    /// <summary>Reads tags instead of showing them. Off for what other players wrote.</summary>
    public bool RichText { get => richText; set => Set(ref richText, value); }

    /// <summary>The text as it is set now. It is brought up to date first.</summary>
    public TextLayout Layout
    {
        get
        {
            UpdateLayout();
            return drawn.Layout;
        }
    }

    /// <summary>The size that the text would take on one line, or on lines as long as the given width.</summary>
    public Vector2 PreferredSize(float maxWidth = float.PositiveInfinity) =>
        Fonts.Layouter.Measure(drawn.Layout, text, Style, wrap ? maxWidth : float.PositiveInfinity);

    /// <summary>Id of the link under a pixel of the screen, or null. It comes from the text: open nothing unchecked.</summary>
    public string? LinkAt(Vector2 screenPoint) => LinkId(Layout.LinkAt(ToLayout(screenPoint)));

    /// <summary>Id of the link nearest to a pixel of the screen, or null in a text without links.</summary>
    public string? NearestLink(Vector2 screenPoint) => LinkId(Layout.NearestLink(ToLayout(screenPoint)));

    /// <summary>Bends the text: a placement for each glyph of <see cref="Layout"/>, in its units. Null straightens it.</summary>
    public void SetWarp(Matrix3x2[]? warp)
    {
        drawn.Warp = warp;
        drawn.Version++;
        CanvasTree.MarkChanged();
    }

    float ILayoutElement.PreferredWidth => preferred.X;

    float ILayoutElement.PreferredHeight => preferred.Y;

    // Rounded up, so that the text still fits when its width comes back from the layout.
    void ILayoutElement.MeasureWidth() => (preferred.X, measuredGrowth) = (MathF.Ceiling(PreferredSize().X), GrowthOfLetters);

    void ILayoutElement.MeasureHeight() => preferred.Y = MathF.Ceiling(PreferredSize(UiTransform!.Size.X).Y);

    /// <summary>Turns the points of <see cref="Layout"/>, which count from the upper left corner, into pixels of the screen.</summary>
    public Matrix3x2 LayoutToScreen
    {
        get
        {
            var area = UiTransform!.Rect;
            return Matrix3x2.CreateTranslation(area.Min.X, area.Max.Y) * Placement;
        }
    }

    /// <summary>How much longer or higher a text is than its room.</summary>
    internal static float Beyond(TextRect text, Rect room) => Math.Max(0, Math.Max(text.Width - room.Width, text.Height - room.Height));

    internal Vector2 ToLayout(Vector2 screenPoint) =>
        Matrix3x2.Invert(LayoutToScreen, out var inverse) ? Vector2.Transform(screenPoint, inverse) : new Vector2(float.NaN);

    private protected override Matrix3x2 Placement => UiTransform!.ToScreenReadably;

    internal override void Draw(DrawList list)
    {
        var shown = Color * Shade;
        if (shown.A <= 0.002f || text.Length == 0 || !TryClip(out var clip))
        {
            return;
        }

        UpdateLayout();
        var placement = LayoutToScreen;
        var scale = SizeOfLetters(placement);
        var (color, back) = ((Color32)shown, (Color32)rimColor.WithAlpha(rimColor.A * shown.A));
        var (width, blur) = (ToPixels(rim * scale), ToPixels(glow * scale));
        if ((placement, scale, color, back, width, blur, drawn.Layout.Version)
            != (drawn.Placement, drawn.Scale, drawn.Color, drawn.RimColor, drawn.Rim, drawn.Blur, drawnLayout))
        {
            (drawn.Placement, drawn.Scale, drawn.Color) = (placement, scale, color);
            (drawn.RimColor, drawn.Rim, drawn.Blur) = (back, width, blur);
            drawnLayout = drawn.Layout.Version;
            drawn.Version++;
        }

        list.Add(new DrawCommand { Clip = clip, Text = drawn });
    }

    protected override float Overhang => size + Beyond(drawn.Layout.Area, UiTransform!.Rect);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        MarkReset();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        UiLayout.Mark(UiTransform);
    }

    protected override void OnCanvasChanged() => MarkReset();

    protected override void OnSettingChanged() => MarkReset();

    private TextStyle Style => StyleFor(GrowthOfLetters);

    /// <summary>In a small window, letters that stand apart take the room between them: so they can be read, and the text stays as long.</summary>
    private float GrowthOfLetters => letterSpacing <= Apart || Fonts.ReadsFromRight || Place.Canvas == null
        ? 1 : Math.Clamp(Readable / (size * Place.Canvas.ScaleFactor), 1, (Capital + letterSpacing) / (Capital + Apart));

    private TextStyle StyleFor(float growth) => new()
    {
        Font = font,
        Size = size * growth,
        FontStyle = fontStyle,
        Alignment = Fonts.SideOf(align),
        VerticalAlignment = verticalAlign,
        Wrap = wrap,
        Overflow = overflow,
        MaxLines = maxLines,
        AutoSize = autoSize,
        MinSize = minSize,
        MaxSize = maxSize,
        LineSpacing = lineSpacing,
        LetterSpacing = growth > 1 ? (Capital + letterSpacing) / growth - Capital : letterSpacing,
        RichText = richText,
        TabularFigures = tabular,
        Language = Fonts.Language,
        Direction = Fonts.DirectionOf(text),
    };

    /// <summary>
    /// Pixels a unit. An enlarged text would be blurred if it were painted like its surroundings. One that is growing waits with that until it has its size, as each
    /// size is painted anew.
    /// </summary>
    private float SizeOfLetters(in Matrix3x2 placement)
    {
        var usual = Place.Canvas!.ScaleFactor;
        var isEnlarged = placement is { M12: 0, M21: 0 } && placement.M11 == placement.M22 && placement.M11 > usual * Enlarged;
        if (isEnlarged && placement.M11 != drawn.Placement.M11)
        {
            CanvasTree.MarkChanged();
            return usual;
        }

        return isEnlarged ? placement.M11 : usual;
    }

    private static byte ToPixels(float width) => (byte)Math.Clamp(MathF.Round(width), 0, 64);

    private void MarkReset()
    {
        CanvasTree.MarkChanged();
        UiLayout.Mark(UiTransform);
    }

    private void UpdateLayout()
    {
        // The window has got another size, in which the screen has as many units as before.
        if (measuredGrowth != 0 && measuredGrowth != GrowthOfLetters)
        {
            measuredGrowth = 0;
            UiLayout.Mark(UiTransform);
        }

        if (Fonts.Layouter.Layout(drawn.Layout, text, Style, UiTransform!.Size))
        {
            LayoutChanged?.Raise(this);
        }
    }

    private string? LinkId(int link) => link < 0 ? null : drawn.Layout.Links[link].Id;
}
