using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Vantro.Engine.Text;

/// <summary>
/// Takes a text with tags apart: &lt;b&gt; &lt;i&gt; &lt;u&gt; &lt;s&gt; &lt;color=#FFCC00&gt; &lt;mark=#FFCC0088&gt; &lt;size=80%&gt;
/// &lt;link=ID&gt; &lt;sprite name=NAME&gt; &lt;br&gt;. What is no tag of these stays in the text.
/// </summary>
internal sealed class MarkupReader
{
    /// <summary>Stands for a picture in the text.</summary>
    public const char SpriteCharacter = '\uFFFC';

    private readonly StringBuilder text = new();
    private readonly List<(string Name, string? Value, int Start)> openTags = [];

    /// <summary>Answers the characters to show, and fills the styles with the place from which each holds.</summary>
    public string Read(string source, List<(int Start, SpanStyle Style)> spans, List<TextLink> links)
    {
        spans.Clear();
        links.Clear();
        spans.Add((0, new SpanStyle()));
        var next = source.IndexOf('<');
        if (next < 0)
        {
            return source;
        }

        text.Clear();
        openTags.Clear();
        var written = 0;
        while (next >= 0)
        {
            var end = source.IndexOf('>', next);
            if (end < 0)
            {
                break;
            }

            text.Append(source, written, next - written);
            written = next;
            if (TryApply(source.AsSpan(next + 1, end - next - 1), spans, links))
            {
                written = end + 1;
            }

            next = source.IndexOf('<', Math.Max(written, next + 1));
        }

        text.Append(source, written, source.Length - written);
        for (var i = openTags.Count - 1; i >= 0; i--)
        {
            Close(i, spans, links);
        }

        return text.ToString();
    }

    private bool TryApply(ReadOnlySpan<char> tag, List<(int Start, SpanStyle Style)> spans, List<TextLink> links)
    {
        if (tag.StartsWith("/"))
        {
            var open = openTags.Count - 1;
            while (open >= 0 && !tag[1..].Equals(openTags[open].Name, StringComparison.OrdinalIgnoreCase))
            {
                open--;
            }

            if (open >= 0)
            {
                Close(open, spans, links);
            }

            return open >= 0 || NameOf(tag[1..]) != null;
        }

        var nameEnd = tag.IndexOfAny('=', ' ');
        var value = nameEnd < 0 ? default : tag[(nameEnd + 1)..].Trim();
        var name = NameOf(nameEnd < 0 ? tag : tag[..nameEnd]);
        if (name == "sprite" && value.StartsWith("name="))
        {
            value = value["name=".Length..];
        }

        value = value.Trim("\"'");
        switch (name)
        {
            case null:
            case "color" or "mark" when !MarkupColor.TryRead(value, out _):
            case "size" when !TryReadSize(value, new SpanStyle(), out _):
            case "link" or "sprite" when value.IsEmpty:
                return false;
            case "br":
                text.Append('\n');
                return true;
            case "sprite":
                var around = spans[^1].Style;
                Begin(around with { Sprite = value.ToString() }, spans);
                text.Append(SpriteCharacter);
                Begin(around, spans);
                return true;
            default:
                openTags.Add((name, value.IsEmpty ? null : value.ToString(), text.Length));
                Begin(StyleOfOpenTags(), spans);
                return true;
        }
    }

    private void Close(int open, List<(int Start, SpanStyle Style)> spans, List<TextLink> links)
    {
        var (name, value, start) = openTags[open];
        openTags.RemoveAt(open);
        if (name == "link" && start < text.Length)
        {
            links.Add(new TextLink(value!, start, text.Length));
        }

        Begin(StyleOfOpenTags(), spans);
    }

    private void Begin(SpanStyle style, List<(int Start, SpanStyle Style)> spans)
    {
        if (spans[^1].Start == text.Length)
        {
            spans.RemoveAt(spans.Count - 1);
        }

        if (spans.Count == 0 || spans[^1].Style != style)
        {
            spans.Add((text.Length, style));
        }
    }

    private SpanStyle StyleOfOpenTags()
    {
        var style = new SpanStyle();
        foreach (var (name, value, _) in openTags)
        {
            style = name switch
            {
                "b" => style with { FontStyle = style.FontStyle | FontStyle.Bold },
                "i" => style with { FontStyle = style.FontStyle | FontStyle.Italic },
                "u" => style with { Underline = true },
                "s" => style with { Strike = true },
                "color" when MarkupColor.TryRead(value, out var color) => style with { Color = color },
                "mark" when MarkupColor.TryRead(value, out var mark) => style with { Mark = mark },
                "size" when TryReadSize(value, style, out var sized) => sized,
                _ => style,
            };
        }

        return style;
    }

    /// <summary>Reads 30 as a size, +4 and -4 as a change, and 80% as a part of the text's own size.</summary>
    private static bool TryReadSize(ReadOnlySpan<char> value, SpanStyle around, out SpanStyle sized)
    {
        sized = around;
        var percent = value.EndsWith("%");
        if (!float.TryParse(percent ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) || !float.IsFinite(number))
        {
            return false;
        }

        if (percent)
        {
            sized = around with { SizeFactor = number / 100, SizeUnits = 0 };
        }
        else if (value[0] is '+' or '-')
        {
            sized = around with { SizeUnits = around.SizeUnits + number };
        }
        else
        {
            sized = around with { SizeFactor = 0, SizeUnits = number };
        }

        return true;
    }

    private static string? NameOf(ReadOnlySpan<char> name)
    {
        foreach (var known in (ReadOnlySpan<string>)["b", "i", "u", "s", "color", "mark", "size", "link", "sprite", "br"])
        {
            if (name.Equals(known, StringComparison.OrdinalIgnoreCase))
            {
                return known;
            }
        }

        return null;
    }
}
