/*
 * Parses a short placement text and writes it to a rectangle's anchors, pivot, position and size.
 * TryApply takes the words in a fixed order, side, position, size, and applies them as it reads;
 * "fill" goes to TryFill instead. Numbers pass through Read, and a false result tells the caller
 * that the text is wrong.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Vantro.Engine.Content;

/// <summary>
/// Where a rectangle lies in its parent, in a few words: "center 720x420", "top 0,-24 640x48", "left 16,0 200x*" (as high as the parent),
/// "bottom *-32x64" (32 narrower), "right 40%x*", "fill", "fill 8" or "fill 8,16" or "fill left,bottom,right,top".
/// </summary>
internal static class Placement
{
    /// <summary>
    /// "top 0,-24 640x48" sets anchors and pivot to (0.5, 1), the position to (0, -24) and the size
    /// to 640 by 48.
    /// </summary>
    public static bool TryApply(RectTransform rect, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words is ["fill", ..])
        {
            return words.Length <= 2 && TryFill(rect, words.Length == 2 ? words[1] : "0");
        }

        var at = 0;
        // The side may be left out; the rectangle then keeps its anchors, pivot and position.
        if (words.Length > 0 && SideOf(words[0]) is { } side)
        {
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = side;
            // A side without a position means no offset, whatever was set before.
            rect.AnchoredPosition = Vector2.Zero;
            at++;
        }

        // The comma tells a position from a size, which has an "x" instead.
        if (words.Length > at && words[at].Contains(','))
        {
            if (!TryNumbers(words[at++], out var place) || place.Length != 2)
            {
                return false;
            }

            rect.AnchoredPosition = new Vector2(place[0], place[1]);
        }

        if (words.Length > at)
        {
            var size = words[at++].Split('x');
            if (size.Length != 2 || !TryExtent(size[0], out var wide) || !TryExtent(size[1], out var high))
            {
                return false;
            }

            // A share of the parent spreads from the anchor, to both sides of one in the middle.
            var (share, anchor) = (new Vector2(wide.Share, high.Share), rect.AnchorMin);
            // For "right 40%x*" the anchor is (1, 0.5) and the share (0.4, 1), so the anchors
            // become (0.6, 0) and (1, 1). A share of zero leaves them at the anchor.
            rect.AnchorMin = anchor * (Vector2.One - share);
            rect.AnchorMax = rect.AnchorMin + share;
            // Counts relative to the anchors: the full size where the share is zero, otherwise
            // what is added to the share, as -32 for "*-32".
            rect.SizeDelta = new Vector2(wide.Units, high.Units);
        }

        // Words left over make the text wrong, and so does a text without words.
        return at == words.Length && at > 0;
    }

    private static bool TryFill(RectTransform rect, string inset)
    {
        if (!TryNumbers(inset, out var n) || n.Length is not (1 or 2 or 4))
        {
            return false;
        }

        // One number serves for all sides, two for x and y on both sides.
        var min = new Vector2(n[0], n[n.Length == 1 ? 0 : 1]);
        var max = n.Length == 4 ? new Vector2(n[2], n[3]) : min;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        // "fill 8,16,24,32" gives a size of (-32, -48) and a position of (-8, -8): the sum of the
        // insets is taken off, and half their difference moves the middle.
        rect.SizeDelta = -(min + max);
        rect.AnchoredPosition = (min - max) / 2;
        return true;
    }

    /// <summary>
    /// Null is no error here: the word is then tried as a position or size.
    /// </summary>
    private static Vector2? SideOf(string word) => word switch
    {
        "center" => new Vector2(0.5f, 0.5f),
        "top" => new Vector2(0.5f, 1),
        "bottom" => new Vector2(0.5f, 0),
        "left" => new Vector2(0, 0.5f),
        "right" => new Vector2(1, 0.5f),
        "topleft" => new Vector2(0, 1),
        "topright" => new Vector2(1, 1),
        "bottomleft" => new Vector2(0, 0),
        "bottomright" => new Vector2(1, 0),
        _ => null,
    };

    /// <summary>Units ("640"), all of the parent ("*"), less than that ("*-32") or a share of it ("40%", "40%-8").</summary>
    private static bool TryExtent(string text, out (float Share, float Units) extent)
    {
        // Both parts start at zero, so plain units have no share and "*" has no units.
        extent = default;
        var end = text.IndexOfAny(['*', '%']);
        if (end < 0)
        {
            return Read(text, out extent.Units);
        }

        extent.Share = 1;
        if (text[end] == '%')
        {
            if (!Read(text[..end], out extent.Share))
            {
                return false;
            }

            extent.Share /= 100;
        }

        // The sign belongs to the number that follows: "40%-8" gives a share of 0.4 and -8 units.
        return end == text.Length - 1 || Read(text[(end + 1)..], out extent.Units);
    }

    /// <summary>
    /// Stops at the first part that is no number. An empty text is one empty part and so fails.
    /// </summary>
    private static bool TryNumbers(string text, out float[] numbers)
    {
        var parts = text.Split(',');
        numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (!Read(parts[i], out numbers[i]))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on every machine, and the comma free
    /// to separate numbers.
    /// </summary>
    private static bool Read(string text, out float number) => float.TryParse(text, CultureInfo.InvariantCulture, out number);
}
