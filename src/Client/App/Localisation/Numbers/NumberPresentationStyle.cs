/*
 * Selects the text around a number; Default and FlatValue give the same.
 */
namespace Vantro.UI.Components;

public enum NumberPresentationStyle
{
    Default = 0, FlatValue = 1, PercentageValue = 2, X_of_Y = 3, MultipliedByPrefix = 4, FlatSingleDecimalValue = 5, Time = 6, UpTo = 7, AddedByPrefix = 8
}
