using System;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Interstitials;

/// <summary>Writes messages as the client reads them, in one language.</summary>
internal sealed class BulletinWriter(TextBook texts, ServerAddress address)
{
    public const string Category = "interstitials";

    /// <summary>About as many fit beside each other on a card.</summary>
    private const int LettersInLine = 70;

    /// <summary>A picture is 8 by 3 and as wide as its card. Heights are shares of a window of 16 by 9.</summary>
    private const double PictureHeight = 0.4;

    /// <summary>The height of a card without a word below its title.</summary>
    private const double WithoutWords = PictureHeight + 0.19;

    public JsonObject Write(Bulletin bulletin, string language)
    {
        var (type, properties) = bulletin.Kind switch
        {
            BulletinKind.Screen => ("TRIGGERED", Screen(bulletin)),
            BulletinKind.Dialog => ("SYSTEM_DIALOG", Dialog(bulletin, language)),
            BulletinKind.Layout => ("RICH_MESSAGE", new JsonObject { ["render_code"] = Card(bulletin, language).ToJsonString() }),
            _ => throw new ArgumentOutOfRangeException(nameof(bulletin)),
        };
        return new JsonObject
        {
            ["id"] = bulletin.Id,
            ["name"] = Text(bulletin, "title", TextEntry.English),
            ["placements"] = new JsonArray(bulletin.Place),
            ["type"] = type,
            ["templateId"] = bulletin.Buttons.Count == 1 ? "single_button" : "dual_button",
            ["properties"] = properties,
            ["rules"] = bulletin.Rule,
            ["priority"] = bulletin.Priority,
            ["freqOperator"] = "AND",
            ["freqOptions"] = new JsonArray([.. bulletin.Caps.Select(static cap => new JsonObject
            {
                ["impressions"] = cap.Times, ["unit"] = cap.Unit.ToString(), ["period"] = cap.Every,
            })]),
        };
    }

    /// <summary>The game knows its texts.</summary>
    private static JsonObject Screen(Bulletin bulletin)
    {
        var properties = new JsonObject
        {
            ["background_locale_id"] = "picture_" + bulletin.Texts, ["title_identifier"] = "title_" + bulletin.Texts, ["text_identifier"] = "words_" + bulletin.Texts,
        };
        string[] places = bulletin.Buttons.Count == 1 ? ["button"] : ["left_button", "right_button"];
        foreach (var (place, button) in places.Zip(bulletin.Buttons))
        {
            (properties[place + "_text_identifier"], properties[place + "_action"]) = (button.Text, button.To);
        }

        return properties;
    }

    private JsonObject Dialog(Bulletin bulletin, string language) => new()
    {
        ["title"] = Text(bulletin, "title", language),
        ["message"] = Text(bulletin, "words", language),
        ["yesButtonText"] = Text(bulletin.Buttons[^1].Text, language),
        ["yesButtonAction"] = bulletin.Buttons[^1].To,
        ["noButtonText"] = bulletin.Buttons.Count == 1 ? "" : Text(bulletin.Buttons[0].Text, language),
        ["noButtonAction"] = bulletin.Buttons.Count == 1 ? "" : bulletin.Buttons[0].To,
    };

    /// <summary>A card with its picture above and its words below. What covers the game behind it comes after what covers the card: later fields lie under earlier ones.</summary>
    private JsonObject Card(Bulletin bulletin, string language)
    {
        // The client calls a file after the end of its address.
        var picture = "hd_" + bulletin.Picture;
        // What happened to somebody can be a line about each kind of thing: the card is as high as these and the picture, and lies in the middle.
        var text = bulletin.Words?.Invoke(language) ?? Text(bulletin, "words", language);
        var words = Math.Clamp(0.035 + 0.035 * text.Split('\n').Sum(static line => 1 + line.Length / LettersInLine), 0.105, 0.305);
        var bottom = (1 - words - WithoutWords) / 2;
        var (title, top) = (bottom + words + 0.11, 1 - bottom);
        var content = new JsonArray(
            Element("background", OnCard(0.2, bottom, 0.8, top), ("color", "deep")),
            Element("background", Place(0, 0, 1, 1), ("color", "#01030AE6")),
            Element("image", OnCard(0.2, top - PictureHeight, 0.8, top), ("image", picture), ("aspect", true)),
            Words(Text(bulletin, "title", language), OnCard(0.22, title, 0.78, title + 0.06), "text", 40),
            Words(text, OnCard(0.23, bottom + 0.105, 0.77, bottom + 0.105 + words), "text", 22));
        for (var i = 0; i < bulletin.Buttons.Count; i++)
        {
            var width = 0.54 / bulletin.Buttons.Count;
            content.Add(Button(Text(bulletin.Buttons[i].Text, language), bulletin.Buttons[i], i == bulletin.Buttons.Count - 1, 0.23 + i * width + 0.005, width - 0.01, bottom + 0.025));
        }

        return new JsonObject
        {
            ["schema_context"] = bulletin.Place,
            ["canvas"] = new JsonArray(new JsonObject
            {
                ["version"] = "1.0.0",
                ["content"] = content,
                ["resources"] = new JsonArray(new JsonObject { ["resource_key"] = picture, ["uri"] = $"{address.Url}/pictures/{picture}" }),
            }),
        };
    }

    private static JsonObject Button(string words, (string Text, string To) button, bool standsOut, double left, double width, double bottom) => Element(
        "button",
        OnCard(left, bottom, left + width, bottom + 0.065),
        ("size", new JsonArray("0", "0")),
        ("action", button.To),
        ("button_type", "Generic"),
        ("button_id", button.Text),
        ("elements", new JsonArray(
            Element("background", Place(0, 0, 1, 1), ("color", standsOut ? "accent" : "lifted")),
            Words(words, Place(0.04, 0.1, 0.96, 0.9), standsOut ? "ink" : "text", 20))));

    private static JsonObject Words(string words, JsonObject place, string color, int size) =>
        Element("text", place, ("message", words), ("font", new JsonObject { ["size"] = new JsonArray("10", Number(size)), ["color"] = color }));

    private static JsonObject Element(string type, JsonObject place, params ReadOnlySpan<(string Name, JsonNode Value)> members)
    {
        var element = new JsonObject { ["transform"] = place };
        foreach (var (name, value) in members)
        {
            element[name] = value;
        }

        return new JsonObject { ["type"] = type, ["content"] = element.ToJsonString() };
    }

    private static JsonObject Place(double left, double bottom, double right, double top) => new() { ["anchors"] = Anchors(left, bottom, right, top) };

    /// <summary>A place on the card. In an upright window the card is as wide as the window lets it be, and keeps its shape.</summary>
    private static JsonObject OnCard(double left, double bottom, double right, double top)
    {
        var place = Place(left, bottom, right, top);
        place["upright_anchors"] = Anchors(Across(left), Along(bottom), Across(right), Along(top));
        return place;

        static double Across(double x) => 0.5 + (x - 0.5) * 1.55;
        static double Along(double y) => 0.5 + (y - 0.5) * 0.55;
    }

    private static JsonArray Anchors(params ReadOnlySpan<double> sides) => [.. sides.ToArray().Select(static side => Number(side))];

    private static string Number(double number) => number.ToString("0.####", CultureInfo.InvariantCulture);

    private string Text(Bulletin bulletin, string part, string language) => Text($"{part}_{bulletin.Texts}", language);

    private string Text(string key, string language) => texts.Categories[Category].Entries.First(entry => entry.Key == key).In(language);
}
