/*
 * Carries a label's number options to TextArguments, unchangeable once made.
 */
namespace Vantro.UI.Components;

public readonly record struct NumberLocaleSettings(bool AbbreviateNumbers, bool TruncateDecimals, int SignificantDecimals) : INumberLocaleSettings;
