/*
 * Paints real typefaces through TextPicture and looks at the pixels. One test compares the bounds
 * of the ink with the area that the layout reports; the other fills a large sheet for people and
 * asserts little itself. Both share the GameFonts fixture, which xUnit creates once for the class,
 * while each makes and disposes its own picture. Boxes are placed y down, but layouts count y
 * upwards from the top of their box, so heights change sign on the way to the picture.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Vantro.Engine.Desktop.Text;
using Vantro.Engine.Text;
using Xunit;

namespace Orvex.Engine.Tests.Text;

public class SpecimenTests(GameFonts game) : IClassFixture<GameFonts>
{
    /// <summary>
    /// Red, green, blue and alpha from the highest byte to the lowest: Gold has red FF, green C9,
    /// blue 26 and is opaque.
    /// </summary>
    private const uint Night = 0x0B121EFF, White = 0xE8F1FAFF, Dim = 0x9FB4C8FF, Gold = 0xFFC926FF, Blue = 0x2FA8FFFF;

    [Theory]
    [InlineData("HxgÅ", TextAlignment.Left)]
    [InlineData("Fleet", TextAlignment.Right)]
    [InlineData("جاهز", TextAlignment.Center)]
    [InlineData("<sprite name=metal>", TextAlignment.Center)]
    public void Paints_letters_where_the_layout_has_them(string text, TextAlignment alignment)
    {
        using var picture = new TextPicture(game, 400, 160, Night);
        var layout = picture.Draw(text, new TextStyle { Size = 60, Alignment = alignment }, 20, 30, new Vector2(360, 100), White);
        var ink = picture.Ink();
        // Letters have side bearings, so ink may begin up to 9 pixels inside the area but only 3
        // outside it.
        Assert.InRange(ink.Left, 20 + layout.Area.Left - 3, 20 + layout.Area.Left + 9);
        Assert.InRange(ink.Right, 20 + layout.Area.Right - 9, 20 + layout.Area.Right + 3);
        // Subtracting a layout height moves down: a Top of -10 would lie at 30 + 10 = 40 in the
        // picture.
        Assert.InRange(ink.Top, 30 - layout.Area.Top - 3, 30 - layout.Area.Top + 40);
        Assert.InRange(ink.Bottom, 30 - layout.Lines[0].Baseline - 4, 30 - layout.Area.Bottom + 9);
    }

    /// <summary>Leaves artifacts/specimen.png: all scripts, sizes and looks on one sheet, for people to judge.</summary>
    [Fact]
    public void Sets_every_script_on_one_sheet()
    {
        using var picture = new TextPicture(game, 1600, 1060, Night);
        var heading = new TextStyle { Font = "heading", Size = 44 };
        var body = new TextStyle { Size = 22 };
        var small = new TextStyle { Size = 14 };
        var column = new Vector2(740, 200);
        float y = 24;
        foreach (var (language, title, text) in Samples)
        {
            // The right column adds up its two texts in next, while y stays at the top of the row
            // for the left column.
            float next = y;
            next += picture.Draw(text, body with { Language = language }, 800, next, column, Dim).Area.Height + 6;
            next += picture.Draw(text, small with { Language = language }, 800, next, column, Dim).Area.Height + 18;
            float height = picture.Draw(title, heading with { Language = language }, 40, y - 8, new Vector2(720, 200), White).Area.Height;
            picture.Draw(title + " · 0123456789", small with { Language = language }, 40, y + height, new Vector2(720, 200), Gold);
            // The taller column sets where the next row begins; 34 leaves room for the small line
            // under the title, whose height isn't measured.
            y = Math.Max(next, y + height + 34);
        }

        picture.Draw("Glow 4,096", heading, 40, y, column, White, new GlyphLook(1, 8), Blue);
        picture.Draw("Rim", heading, 330, y, column, White, new GlyphLook(2), 0x14507AFF);
        picture.Draw("11,111\n98,765", heading with { Size = 30, TabularFigures = true, Alignment = TextAlignment.End }, 440, y - 4, new Vector2(160, 90), White);
        picture.Draw("A very long name of a fleet", body with { Wrap = false, Overflow = TextOverflow.Ellipsis }, 640, y, new Vector2(150, 40), White);
        picture.Draw("اسم طويل جدا لا يتسع هنا", body with { Wrap = false, Overflow = TextOverflow.Ellipsis }, 640, y + 36, new Vector2(150, 40), White);
        picture.Draw("<sprite name=metal> 1,250  <sprite name=crystal> 940  <color=#FFC926><sprite name=credits> 12M</color>  🚀⭐", body, 840, y, column, White);
        picture.Draw("An <b>English</b> chat with 한글, かな漢字, 汉字, <mark=#2FA8FF55>ไทย</mark> and <s>עברית</s> العربية (3).", body, 840, y + 36, column, White);
        // One tag for each packed icon, so a new icon appears on the sheet without a change here.
        string icons = string.Concat(game.Icons.Names.Select(name => $"<sprite name={name}> "));
        picture.Draw(icons, body with { Size = 28, LineSpacing = 1.3f }, 40, y + 90, new Vector2(1520, 200), Dim);

        string path = Path.Combine(GameFonts.Root, "artifacts", "specimen.png");
        picture.Save(path);
        // Saved first, so the sheet can be looked at even when this fails, as it does if nothing
        // was painted below the top of the icons.
        Assert.True(picture.Ink().Bottom > y + 90);
    }

    private static readonly (string Language, string Title, string Text)[] Samples =
    [
        ("en", "Fleet 1,024 is ready", "Your <link=base><color=#8EDBFD><u>starbase</u></color></link> needs <color=#FFC926>12,500</color> more <b>titanium</b> before the shipyard can grow. <i>Officers of AVATAR To fly.</i>"),
        ("vi", "Hạm đội đã sẵn sàng chiến đấu", "Căn cứ của bạn cần thêm 12.500 titan để mở rộng xưởng đóng tàu."),
        ("ru", "Флот готов к бою", "Вашей базе нужно ещё 12 500 титана, чтобы расширить верфь и улучшить щиты."),
        ("ar", "الأسطول جاهز للمعركة 2024", "تحتاج قاعدتك إلى 12,500 وحدة من التيتانيوم (المستوى 7) قبل توسيع Shipyard 3 والانطلاق."),
        ("th", "กองยานพร้อมรบแล้ว", "ฐานดาวของคุณต้องใช้ไทเทเนียมอีก 12,500 หน่วยก่อนขยายอู่ต่อเรือที่ยิ่งใหญ่ที่สุดในกาแล็กซี"),
        ("ja", "艦隊の出撃準備が完了", "造船所を拡張するには、チタンがあと12,500必要です。直ちに採掘艦を派遣してください。"),
        ("ko", "함대 전투 준비 완료", "조선소를 확장하려면 티타늄 12,500개가 더 필요합니다. 채굴함을 즉시 파견하십시오."),
        ("zh-Hans", "舰队已准备就绪", "扩建船坞还需要 12,500 单位钛。请立即派遣采矿舰前往直布罗陀星系。"),
        ("zh-Hant", "艦隊已準備就緒", "擴建船塢還需要 12,500 單位鈦。請立即派遣採礦艦前往直布羅陀星系。"),
    ];
}
