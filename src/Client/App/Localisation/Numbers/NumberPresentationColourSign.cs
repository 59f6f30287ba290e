/*
 * Picks a colour in GetColourHash, where the values are array indices.
 */
namespace Vantro.UI.Components;

public enum NumberPresentationColourSign
{
    Positive = 0, Neutral = 1, Negative = 2
}
