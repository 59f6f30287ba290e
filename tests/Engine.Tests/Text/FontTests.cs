/*
 * Checks the game's own fonts and icons on their way from text to pixels: shaping into glyphs,
 * painting glyphs and icons into an atlas, and packing the sources for the game. xUnit makes one
 * GameFonts for the whole class, and all tests share it. Most of them go through the helper Shape,
 * which shapes a whole string and returns its glyphs in a new list.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Orvex.ContentPacker;
using Vantro.Engine;
using Vantro.Engine.Desktop.Text;
using Vantro.Engine.Text;
using Xunit;

namespace Orvex.Engine.Tests.Text;

// One of them has an error in the log, to which others listen.
[Collection("engine")]
public class FontTests(GameFonts game) : IClassFixture<GameFonts>
{
    /// <summary>
    /// The plain style from which tests derive theirs, changing just what they are about.
    /// </summary>
    private static readonly ShapeStyle Style = new("ui", FontStyle.Normal, "en");

    [Theory]
    [InlineData("en", "Fleet “Æon” → 1,024 €")]
    [InlineData("vi", "Hạm đội đã sẵn sàng")]
    [InlineData("ru", "Флот готов к бою, ещё 5 ₽")]
    [InlineData("ar", "الأسطول جاهز للمعركة ٢٠٢٤")]
    [InlineData("th", "กองยานพร้อมรบแล้ว")]
    [InlineData("ja", "艦隊の出撃準備が完了しました。")]
    [InlineData("ko", "함대 전투 준비 완료")]
    [InlineData("zh-Hans", "舰队已准备就绪")]
    [InlineData("zh-Hant", "艦隊已準備就緒")]
    [InlineData("en", "🚀 ⚔️ 👩‍🚀")]
    public void Has_every_letter_of_the_games_languages(string language, string text)
    {
        foreach (string font in new[] { "ui", "heading" })
        {
            var glyphs = Shape(text, Style with { Font = font, Language = language });
            // Glyph 0 is by the font format's rule the one drawn for a missing character, so a
            // single one means that no font had the letter.
            Assert.DoesNotContain(glyphs, glyph => glyph.Glyph == 0);
        }
    }

    /// <summary>
    /// The letter has four forms: at the start, in the middle, at the end and alone. Three in a row
    /// show the first three, and one by itself adds the fourth.
    /// </summary>
    [Fact]
    public void Joins_Arabic_letters_also_across_a_change_of_style()
    {
        uint alone = Shape("ه").Single().Glyph;
        uint[] joined = [.. Shape("ههه", rightToLeft: true).Select(glyph => glyph.Glyph)];
        Assert.Equal(4, joined.Append(alone).Distinct().Count());

        var parted = new List<ShapedGlyph>();
        // Shapes the middle letter alone, as happens when it has its own style, but passes the
        // whole text. Its neighbours are still seen, and it keeps the middle form.
        game.Fonts.Shape("ههه", 1, 1, Style, rightToLeft: true, parted);
        Assert.Equal(joined[1], parted.Single().Glyph);
    }

    /// <summary>
    /// A letter, a vowel sign and a tone mark. All three glyphs belong to character 0, and just the
    /// letter moves the pen on, so the marks stand above it.
    /// </summary>
    [Fact]
    public void Stacks_Thai_marks_on_their_letter()
    {
        var glyphs = Shape("ที่");
        Assert.Equal(3, glyphs.Count);
        Assert.All(glyphs, glyph => Assert.Equal(0, glyph.Character));
        Assert.Equal([true, false, false], glyphs.Select(glyph => glyph.Advance > 0));
    }

    /// <summary>
    /// Unicode gives these ideographs one code for all languages, though each region draws them in
    /// its own way. The language therefore has to choose the face.
    /// </summary>
    [Fact]
    public void Picks_the_ideographs_of_the_readers_language()
    {
        int FaceFor(string text, string language) => Shape(text, Style with { Language = language })[0].Face;

        int[] faces = [FaceFor("直", "ja"), FaceFor("直", "ko"), FaceFor("直", "zh-Hans"), FaceFor("直", "zh-TW")];
        Assert.Equal(4, faces.Distinct().Count());
        // A Japanese name in an English game.
        Assert.Equal(faces[0], FaceFor("直くん", "en"));
        // FaceFor looks at the first glyph, here the dots. They must come from the ideograph's
        // face although they stand before it.
        Assert.Equal(faces[0], FaceFor("…直", "ja"));
    }

    [Fact]
    public void A_text_whose_font_does_not_exist_is_read_in_another_and_says_so_once()
    {
        var told = new ConcurrentQueue<string>();
        void Hear(LogKind kind, string text, Exception? e) => told.Enqueue(text);
        Log.Received += Hear;
        // The second round is what proves the "once": the font is asked for again, and the log
        // must stay quiet.
        for (var frame = 0; frame < 2; frame++)
        {
            Assert.Equal(Shape("Fleet"), Shape("Fleet", Style with { Font = "no such font" }));
        }

        Log.Received -= Hear;
        Assert.Single(told, text => text.Contains("no such font"));
    }

    [Fact]
    public void Counting_numbers_stand_still()
    {
        foreach (string font in new[] { "ui", "heading" })
        {
            float[] widths = [.. Shape("0123456789", Style with { Font = font, TabularFigures = true }).Select(glyph => glyph.Advance)];
            // With tabular figures all ten digits are equally wide, so a running number doesn't
            // shift the text beside it. The small range allows for rounding.
            Assert.InRange(widths.Max() - widths.Min(), 0, 0.005f);
        }
    }

    [Fact]
    public void Paints_each_glyph_once_and_makes_room_when_the_atlas_is_full()
    {
        using var atlas = new Atlas(pageSize: 96, maxPages: 1);
        using var painter = new GlyphPainter(game.Fonts, atlas);
        var glyph = Shape("W").Single();

        bool Place(float size, out AtlasQuad quad) =>
            painter.TryPlace(new GlyphRun(glyph.Face, size, 0, 1, null), new PositionedGlyph(glyph.Glyph, default, 0), Vector2.Zero, 1, default, out quad);

        atlas.BeginFrame();
        Assert.True(Place(60, out var first));
        var page = atlas.Pages[0];
        // Taking the changed area also clears it. The second placement of the same glyph and size
        // then leaves the page unchanged, which shows that nothing was painted again.
        Assert.True(page.TakeDirty(out _));
        // Looks along one row through the glyph for a fully covered pixel, so an empty or faint
        // picture fails.
        Assert.Contains(Enumerable.Range(0, first.Source.Width), x => page.Pixels[(first.Source.Y + 20) * page.Size + first.Source.X + x] == 255);
        Assert.True(Place(60, out var second));
        Assert.Equal(first, second);
        Assert.False(page.TakeDirty(out _));

        // What the frame shows stays; the next frame may take its room.
        Assert.True(Place(61, out _));
        // The glyphs of sizes 60 and 61 belong to the current frame and can't be thrown out, and
        // the single page of 96 has no room for 80 beside them. After BeginFrame they may go, and
        // the same call succeeds.
        Assert.False(Place(80, out _));
        atlas.BeginFrame();
        Assert.True(Place(80, out _));
        Assert.True(Place(20, out _));
    }

    [Fact]
    public void Draws_every_icon()
    {
        using var atlas = new Atlas();
        using var painter = new IconPainter(game.Icons, atlas);
        foreach (string name in game.Icons.Names)
        {
            Assert.True(painter.TryPlace(name, new TextRect(10, 10, 42, 42), default, out var quad), name);
            // The target is 32 wide and high and starts at 10. The limits leave one pixel around
            // it.
            Assert.InRange(quad.Target.Left, 9, 42);
            Assert.InRange(quad.Target.Height, 4, 33);
        }
        Assert.False(painter.TryPlace("no such icon", new TextRect(0, 0, 32, 32), default, out _));
    }

    [Fact]
    public void Packs_the_used_fonts_with_their_licences()
    {
        string folder = Directory.CreateTempSubdirectory("fonts").FullName;
        try
        {
            var licenses = new FontSource(GameFonts.ContentFolder).Pack(new OutputFolder(folder)).ToList();
            Assert.Contains(licenses, license => license.Work == "inter" && license.Text.Contains("SIL Open Font License", StringComparison.OrdinalIgnoreCase));
            // Disposed at the end of the try block, so before the folder is deleted, and no font
            // file is still open by then.
            using var packed = FontSet.FromFolder(Path.Combine(folder, "fonts"));
            Assert.True(packed.HasCharacter("ui", new System.Text.Rune('艦')));
            // A character for private use, which no packed font should claim to have.
            Assert.False(packed.HasCharacter("ui", new System.Text.Rune('\uE123')));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        var icons = new IconSource(GameFonts.ContentFolder);
        // Any fault the packer reports fails the test. The licences are asked for after the
        // packing.
        icons.Pack(static fault => Assert.Fail(fault.Message));
        Assert.Equal(2, icons.Licenses().Count());
    }

    /// <summary>
    /// A static field can't be a parameter's default value, so null stands for the plain style.
    /// </summary>
    private List<ShapedGlyph> Shape(string text, ShapeStyle? style = null, bool rightToLeft = false)
    {
        var glyphs = new List<ShapedGlyph>();
        game.Fonts.Shape(text, 0, text.Length, style ?? Style, rightToLeft, glyphs);
        return glyphs;
    }
}
