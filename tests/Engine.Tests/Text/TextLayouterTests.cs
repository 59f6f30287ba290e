/*
 * Checks how TextLayouter breaks, orders, aligns, shortens and sizes text, with a shaper of fixed
 * widths so that expected numbers can be worked out by hand. A test calls Layout or Measure with
 * the one _layout, then reads lines, glyphs, links or carets from it; the next Layout overwrites
 * them. xUnit makes a new instance for each case, so this state is shared within a test only.
 * Positions count y upwards from the top of the box, so lines lie below zero.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;
using Vantro.Engine.Text;
using Xunit;

namespace Orvex.Engine.Tests.Text;

/// <summary>Letters are 5 units wide and lines 12 high here, ideographs 10 wide.</summary>
public class TextLayouterTests
{
    /// <summary>
    /// At size 10 a letter takes half the size, 5 units; at size 20 it takes 10.
    /// </summary>
    private static readonly TextStyle Style = new() { Size = 10 };
    private static readonly Vector2 Wide = new(1000, 1000);

    private readonly TextLayouter _layouter = new(new FixedWidthShaper());
    private readonly TextLayout _layout = new();

    /// <summary>
    /// Expected strings are what the eye meets from left to right, not reading order. "אבג 123 דהו"
    /// starts in Hebrew, so its last word stands at the left, while the digits keep their order.
    /// </summary>
    [Theory]
    [InlineData("abc אבג def", "abc גבא def")]
    [InlineData("אבג 123 דהו", "והד 123 גבא")]
    [InlineData("מחיר 12,500.75$ בלבד", "דבלב 12,500.75$ ריחמ")]
    [InlineData("עלה ל-7 (רמה 3) היום", "םויה (3 המר) 7-ל הלע")]
    [InlineData("ship (אבג) 7", "ship (גבא) 7")]
    [InlineData("אבג abc 12 def דה", "הד abc 12 def גבא")]
    [InlineData("a \u2067ב c 3\u2069 d", "a c 3 ב d")]
    [InlineData("ا ١٢٣ ب", "ب ١٢٣ ا")]
    public void Shows_both_reading_directions(string text, string expected)
    {
        _layouter.Layout(_layout, text, Style, Wide);
        Assert.Equal(expected, Seen().Single());
    }

    /// <summary>
    /// Widths are chosen to the letter. "in 32 min 4" is 11 letters, 55 units, and would fit, yet
    /// the 4 goes down to stay with its unit. "unbreakable" has no place to break, so at 25 units
    /// it is cut after 5 letters and again after 10.
    /// </summary>
    [Theory]
    [InlineData("The fleet is ready", 45, "The fleet|is ready")]
    [InlineData("a (b c) d", 20, "a (b|c) d")]
    [InlineData("costs 12,500 gold", 40, "costs|12,500|gold")]
    [InlineData("now 25 % more", 35, "now|25 %|more")]
    [InlineData("in 32 min 4 s.", 55, "in 32 min|4 s.")]
    [InlineData("4 sons", 20, "4|sons")]
    [InlineData("up to level 2", 55, "up to|level 2")]
    [InlineData("level 12", 25, "level|12")]
    [InlineData("the fleet — ready", 45, "the|fleet —|ready")]
    [InlineData("le mot « or » ici", 45, "le mot|« or »|ici")]
    [InlineData("вот кто-то", 40, "вот|кто-то")]
    [InlineData("дом из-за", 35, "дом|из-за")]
    [InlineData("my E-Mail", 30, "my|E-Mail")]
    [InlineData("a well-known", 35, "a well-|known")]
    [InlineData("огни и звёзды", 40, "огни|и звёзды")]
    [InlineData("урон на 2 ч", 40, "урон|на 2 ч")]
    [InlineData("unbreakable", 25, "unbre|akabl|e")]
    [InlineData("one\ntwo\n", 1000, "one|two|")]
    [InlineData("艦隊「出撃」完了。", 38, "艦隊「出|撃」完|了。")]
    [InlineData("กองยานพร้อมรบแล้ว", 40, "กองยาน|พร้อมรบ|แล้ว")]
    [InlineData("x é́é́", 10, "x|é́é́")]
    public void Breaks_lines_where_a_reader_expects_it(string text, float width, string expected)
    {
        _layouter.Layout(_layout, text, Style, new Vector2(width, 1000));
        // Trim drops the spaces left at a break. A line break at the end of the text still yields
        // an empty last line.
        string lines = string.Join('|', _layout.Lines.ToArray().Select(line => text[line.Start..line.End].Trim()));
        Assert.Equal(expected, lines);
    }

    /// <summary>
    /// At 10 units a syllable and 5 for the space, "함대 전" is exactly 35. Korean goes back to the
    /// space, so the line ends at 3 with the space included; without the language it breaks between
    /// syllables, at 4.
    /// </summary>
    [Fact]
    public void Breaks_Korean_at_spaces_in_Korean_only()
    {
        _layouter.Layout(_layout, "함대 전투", Style with { Language = "ko" }, new Vector2(35, 100));
        Assert.Equal(3, _layout.Lines[0].End);
        _layouter.Layout(_layout, "함대 전투", Style, new Vector2(35, 100));
        Assert.Equal(4, _layout.Lines[0].End);
    }

    /// <summary>
    /// "働いてもらいましょう。" would be 110 units wide, so it parts between words and not at the last letter
    /// that fits. "アイロンヴァル" is wider than 50 on its own and has to be torn.
    /// </summary>
    [Theory]
    [InlineData("働いてもらいましょう。", 95, "働いて|もらいましょう。")]
    [InlineData("はい、こんにちは", 55, "はい、|こんにちは")]
    [InlineData("ここにしまってあります。", 85, "ここにしまって|あります。")]
    [InlineData("次のお客様は二つ目", 55, "次の|お客様は|二つ目")]
    [InlineData("これはアイロンヴァル鋳造所です。", 75, "これは|アイロンヴァル|鋳造所です。")]
    [InlineData("鋳造所。見た目よりうるさいですよ。", 145, "鋳造所。|見た目よりうるさいですよ。")]
    [InlineData("船の右側を受け取る", 45, "船の|右側を|受け取る")]
    [InlineData("誰かが果たすはずだった用事です。", 85, "誰かが|果たすはずだった|用事です。")]
    [InlineData("届かなかった手紙を見てください", 110, "届かなかった手紙を|見てください")]
    [InlineData("アイロンヴァル", 50, "アイロンヴ|ァル")]
    [InlineData("Rin: こんにちは", 70, "Rin: |こんにちは", "it")]
    public void Tears_no_word_in_Japanese_that_fits_a_line(string text, float width, string expected, string readersLanguage = "ja")
    {
        _layouter.Layout(_layout, text, Style with { Language = readersLanguage }, new Vector2(width, 1000));
        Assert.Equal(expected, string.Join('|', _layout.Lines.ToArray().Select(line => text[line.Start..line.End])));
    }

    /// <summary>
    /// Twelve letters fit in 120 units, so the first line could hold "開いて" as well. It ends after
    /// "です。" because the other 8 letters still make only one more line. Where the rest is 14
    /// letters, 140 units, that would cost a third line, so the first is filled instead.
    /// </summary>
    [Theory]
    [InlineData("ここが研究所です。<link=LAB>開いて</link>ください。", 120, "ここが研究所です。|開いてください。")]
    [InlineData("ここを押すと、モグラ級が飛んでいきます。あとは自分で掘ってくれます。", 160, "ここを押すと、モグラ級が|飛んでいきます。あとは自分で|掘ってくれます。")]
    [InlineData("ここからメニューを開いてください。ドアの表札に、まだお名前がありません。", 153, "ここからメニューを|開いてください。ドアの表札に、|まだお名前がありません。")]
    [InlineData("スキャンに失敗しました。もう一度どうぞ。", 135, "スキャンに失敗しました。|もう一度どうぞ。")]
    [InlineData("艦隊の席の「決定」をもう一度押す。", 115, "艦隊の席の|「決定」をもう一度押す。")]
    [InlineData("箱は任務で手に入る。", 75, "箱は任務で|手に入る。")]
    [InlineData("任務を終えると、レベル8で加わる。", 107, "任務を終えると、|レベル8で加わる。")]
    // No room for more in the second line, or only in a larger one
    [InlineData("ここが研究所です。開いてくださればありがたい。", 120, "ここが研究所です。開いて|くださればありがたい。")]
    [InlineData("ここが研究所です。<size=12>開いて</size>ください。", 125, "ここが研究所です。開いて|ください。")]
    public void Ends_Japanese_lines_where_a_phrase_does_if_that_takes_no_more_of_them(string text, float width, string expected)
    {
        _layouter.Layout(_layout, text, Style, new Vector2(width, 1000));
        // Indexes the layout's own text, since tags shift the positions in the source.
        Assert.Equal(expected, string.Join('|', _layout.Lines.ToArray().Select(line => _layout.Text[line.Start..line.End])));
        Assert.All(_layout.Lines.ToArray(), line => Assert.InRange(line.Area.Width, 0, width));
    }

    [Fact]
    public void Finds_the_link_under_and_near_a_point()
    {
        _layouter.Layout(_layout, "see <link=\"BM\">the map</link> or <link=https://a.b>שלום</link>", Style, new Vector2(45, 100));
        Assert.Equal("see the map or שלום", _layout.Text);
        Assert.Equal(["BM", "https://a.b"], _layout.Links.ToArray().Select(link => link.Id));

        // "see the" | "map or" | "שלום": the first link runs over two lines.
        Assert.Equal(0, _layout.LinkAt(new Vector2(22, -6)));
        // This point is in the second line, from -12 to -24, on "map". At -6 the same x is on
        // "see", and -40 is below the three lines, which end at -36.
        Assert.Equal(0, _layout.LinkAt(new Vector2(2, -18)));
        Assert.Equal(-1, _layout.LinkAt(new Vector2(2, -6)));
        Assert.Equal(-1, _layout.LinkAt(new Vector2(22, -40)));
        Assert.Equal(1, _layout.NearestLink(new Vector2(22, -60)));
    }

    [Fact]
    public void Reads_tags_and_leaves_other_angle_brackets_alone()
    {
        _layouter.Layout(_layout, "1 < 2 <b>x</b><color=#F00>y<color=#00FF0080>z</color></color> <sprite name=ore> <foo> <color=nocolour>", Style, Wide);
        Assert.Equal("1 < 2 xyz \uFFFC <foo> <color=nocolour>", _layout.Text);
        Assert.Equal([null, 0xFF0000FF, 0x00FF0080, null], _layout.Runs.ToArray().Select(run => run.Color));

        _layouter.SpriteAspect = _ => 2;
        _layouter.Layout(_layout, "<sprite name=ore>", Style, Wide);
        Assert.Equal(("ore", 20f, 10f), (_layout.Sprites[0].Name, _layout.Sprites[0].Area.Width, _layout.Sprites[0].Area.Height));

        _layouter.Layout(_layout, "<b>x</b>", Style with { RichText = false }, Wide);
        Assert.Equal("<b>x</b>", _layout.Text);
    }

    [Theory]
    [InlineData(TextAlignment.Start, "ab", 0)]
    [InlineData(TextAlignment.Start, "אב", 90)]
    [InlineData(TextAlignment.End, "ab", 90)]
    [InlineData(TextAlignment.End, "אב", 0)]
    [InlineData(TextAlignment.Right, "ab", 90)]
    [InlineData(TextAlignment.Center, "אב", 45)]
    public void Aligns_by_reading_direction(TextAlignment alignment, string text, float left)
    {
        // Both texts are 10 wide in a box of 100, which gives 0, 45 or 90 at the left. Bottom puts
        // the line of 12 from -50 to -38.
        _layouter.Layout(_layout, text, Style with { Alignment = alignment, VerticalAlignment = VerticalAlignment.Bottom }, new Vector2(100, 50));
        Assert.Equal(new TextRect(left, -50, left + 10, -38), Rounded(_layout.Area));
    }

    [Fact]
    public void Shortens_what_does_not_fit()
    {
        var style = Style with { Overflow = TextOverflow.Ellipsis };
        _layouter.Layout(_layout, "one two three four", style, new Vector2(40, 30));
        Assert.Equal(["one two", "three…"], Seen());
        Assert.True(_layout.Truncated);

        _layouter.Layout(_layout, "one two three", style with { Wrap = false }, new Vector2(30, 30));
        Assert.Equal(["one t…"], Seen());

        // The end of a Hebrew line is at its left, and there the ellipsis goes.
        _layouter.Layout(_layout, "אחת שתיים", style with { Wrap = false }, new Vector2(30, 30));
        Assert.Equal(["…ש תחא"], Seen());

        _layouter.Layout(_layout, "one two three", style with { Overflow = TextOverflow.Visible, MaxLines = 1 }, new Vector2(40, 30));
        Assert.Equal(["one two"], Seen());

        Assert.True(_layouter.Layout(_layout, "one two", style, new Vector2(40, 30)));
        Assert.False(_layout.Truncated);
    }

    /// <summary>A name of 7 letters, 70 units wide at its size.</summary>
    [Theory]
    [InlineData(70, 20, false)]
    [InlineData(56, 16, false)]
    [InlineData(50, 20, true)]
    public void A_name_that_is_a_little_too_long_keeps_its_letters(float width, float size, bool isCut)
    {
        // At 56 units 20 * 56 / 70 = 16 is still near enough to shrink to. At 50 it would be about
        // 14, so the size stays at 20 and the ellipsis cuts instead.
        _layouter.Layout(_layout, "Gleaner", Style with { Size = 20, Overflow = TextOverflow.Ellipsis, Wrap = false }, new Vector2(width, 30));
        Assert.Equal((size, isCut), (MathF.Round(_layout.FontSize), _layout.Truncated));
    }

    /// <summary>A name that is 120 units wide at its size.</summary>
    [Theory]
    [InlineData(112, 19, 1)]
    [InlineData(80, 20, 2)]
    public void A_heading_is_a_little_smaller_rather_than_torn(float width, float size, int lines)
    {
        var style = Style with { Size = 20, MaxLines = 2, Language = "ja" };
        // Layout gets the height that Measure asked for, so both must come to the same choice. At
        // 112 units 20 * 112 / 120 = 18.7 rounds to 19 on one line; at 80 it would be 13, so two
        // lines keep the full size.
        var asked = _layouter.Measure(_layout, "ブランウィック", style, width);
        _layouter.Layout(_layout, "ブランウィック", style, new Vector2(width, asked.Y));
        Assert.Equal((size, lines, asked.Y), (MathF.Round(_layout.FontSize), _layout.Lines.Length, _layout.Area.Height));
    }

    [Fact]
    public void Takes_the_largest_size_that_fits()
    {
        var style = Style with { AutoSize = true, MinSize = 5, MaxSize = 40 };
        _layouter.Layout(_layout, "fleet", style, new Vector2(60, 100));
        // Five letters of 24 / 2 units are 60 wide, the whole box.
        Assert.Equal(24, _layout.FontSize);
        _layouter.Layout(_layout, "fleet fleet fleet", style, new Vector2(60, 40));
        Assert.InRange(_layout.Area.Height, 20, 40);
        Assert.False(_layout.Truncated);
        _layouter.Layout(_layout, "fleet", style, new Vector2(3, 3));
        Assert.Equal(5, _layout.FontSize);
    }

    [Theory]
    [InlineData("a few words in <size=150%>two</size> sizes\nand a second paragraph")]
    [InlineData("")]
    public void Fits_into_the_size_that_it_asked_for(string text)
    {
        foreach (float width in new[] { float.PositiveInfinity, 80, 33.3f })
        {
            // The text then has to fit in exactly the measured size, where a little lost to
            // rounding could cut the last word or line; Truncated would show it. 33.3 is no whole
            // number of letters.
            var size = _layouter.Measure(_layout, text, Style, width);
            _layouter.Layout(_layout, text, Style with { Overflow = TextOverflow.Clip }, size);
            Assert.False(_layout.Truncated);
            Assert.Equal(size.Y, _layout.Area.Height, 3);
        }
    }

    [Fact]
    public void Moves_the_caret_by_letters_as_a_person_sees_them()
    {
        const string text = "a👩‍🚀e\u0301\nב";
        _layouter.Layout(_layout, text, Style, Wide);
        var stops = new List<int> { 0 };
        while (stops[^1] < text.Length)
            stops.Add(_layout.NextCaret(stops[^1]));
        // The astronaut is two surrogate pairs and a joiner, 5 chars from 1 to 6; the accent
        // belongs to its e, from 6 to 8; the line break is a stop of its own.
        Assert.Equal([0, 1, 6, 8, 9, 10], stops);
        Assert.Equal(1, _layout.PreviousCaret(6));

        foreach (int stop in stops)
        {
            var caret = _layout.CaretAt(stop);
            Assert.Equal(stop, _layout.CaretIndexAt(caret.Foot + new Vector2(0, caret.Height / 2)));
        }
        // From right to left the caret in front of a letter stands at its right.
        Assert.True(_layout.CaretAt(9).Foot.X > _layout.CaretAt(10).Foot.X);
    }

    [Fact]
    public void An_unchanged_text_costs_nothing()
    {
        string[] times = ["00:59", "00:58"];
        var style = Style with { Overflow = TextOverflow.Ellipsis };
        // Both texts are laid out before the count begins, so that first-time allocations are
        // over. The last round leaves times[1], which makes the next call below a repeat.
        for (int i = 0; i < 4; i++)
        {
            Assert.True(_layouter.Layout(_layout, times[i % 2], style, Wide));
            _layouter.Measure(_layout, times[i % 2], style);
        }

        long before = GC.GetAllocatedBytesForCurrentThread();
        bool changed = _layouter.Layout(_layout, times[1], style, Wide);
        _layouter.Measure(_layout, times[1], style);
        _layouter.Layout(_layout, times[0], style, Wide);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Asserted after the bytes are read, so that the assert itself isn't counted.
        Assert.False(changed);
    }

    /// <summary>
    /// Rebuilds each line by the x of its glyphs. This needs glyph numbers that are code points and
    /// letters 5 wide: in "ab c" the pen ends at 10 after b, c starts at 15, and the gap gives a
    /// space. NaN compares false, so no line begins with one.
    /// </summary>
    private IEnumerable<string> Seen()
    {
        var glyphs = _layout.Glyphs.ToArray();
        foreach (var line in _layout.Lines.ToArray())
        {
            var seen = new StringBuilder();
            float pen = float.NaN;
            foreach (var glyph in glyphs.Where(glyph => glyph.Origin.Y == line.Baseline).OrderBy(glyph => glyph.Origin.X))
            {
                // Spaces leave a gap and no glyph.
                if (glyph.Origin.X > pen + 1)
                    seen.Append(' ');
                seen.Append(new Rune(glyph.Glyph));
                pen = glyph.Origin.X + 5;
            }
            yield return seen.ToString();
        }
    }

    private static TextRect Rounded(TextRect area) =>
        new(MathF.Round(area.Left, 2), MathF.Round(area.Bottom, 2), MathF.Round(area.Right, 2), MathF.Round(area.Top, 2));
}
