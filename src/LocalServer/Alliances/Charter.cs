using System;
using System.Globalization;
using System.Linq;
using System.Text;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Alliances;

/// <summary>What the form of an alliance says about it: name, tag, motto and so on. Checks it and puts it into the alliance.</summary>
internal sealed record Charter(string Name, string Tag, string Slogan, string Announcement, int Emblem, bool IsPublic)
{
    public static Charter Read(Call call) => call.Read(_ =>
    {
        var form = call.JsonBody["alliance_params"]!.AsObject();
        return new Charter(Text("name"), Text("tag").ToUpperInvariant(), Text("slogan"), Text("announcement"), (int?)form["emblem"] ?? 0, (bool?)form["public"] ?? false);

        string Text(string name) => ((string?)form[name] ?? "").Trim();
    });

    /// <summary>Puts it into an alliance, whose id is 0 while it is founded.</summary>
    public Alliance Fill(Alliance alliance, AllianceBook book, AllianceRules rules, AllianceWords words, LookAlikes looks)
    {
        var limits = rules.Limits;
        var others = book.All(alliance.Instance).FindAll(other => other.Id != alliance.Id);
        if (!Fits(Name, limits.NameMinimumLength, limits.NameSizeLimit) || !Name.EnumerateRunes().All(static sign => IsLetter(sign) || Rune.IsDigit(sign) || sign.Value == ' ')
            || IsTaken(Name, alliance.Name, static other => other.Name))
        {
            throw AllianceRefused.OddName();
        }

        if (!Fits(Tag, limits.TagMinimumLength, limits.TagSizeLimit) || !Tag.EnumerateRunes().All(IsLetter) || IsTaken(Tag, alliance.Tag, static other => other.Tag))
        {
            throw AllianceRefused.OddTag();
        }

        var (slogan, announcement) = (words.Keep(alliance.Slogan, Slogan), words.Keep(alliance.Announcement, Announcement));
        return Fits(slogan, 0, limits.SloganSizeLimit) && Fits(announcement, 0, limits.AnnouncementSizeLimit) && Emblem >= 0 && Emblem < limits.EmblemSizeLimit
            ? alliance with { Name = Name, Tag = Tag, Slogan = slogan, Announcement = announcement, Emblem = Emblem, IsPublic = IsPublic }
            : throw AllianceRefused.OddWords();

        // What it has been called until now it may still be called.
        bool IsTaken(string wanted, string present, Func<Alliance, string> of) => !wanted.Equals(present, StringComparison.OrdinalIgnoreCase)
            && others.Exists(other => of(other).Equals(wanted, StringComparison.OrdinalIgnoreCase) || looks.Are(of(other), wanted));
    }

    private static bool Fits(string text, int shortest, int longest) => new StringInfo(text).LengthInTextElements >= shortest && text.Length <= longest && !Signs.PileUp(text);

    // Marks are parts of letters in many scripts.
    private static bool IsLetter(Rune sign) => Rune.IsLetter(sign) || Rune.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}
