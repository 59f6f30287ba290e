/*
 * Selects a text's variant; an empty one falls back to the default.
 */
namespace Vantro.UI.Components;

public enum SignedNumberVariant
{
    Null = -1, Default = 0, ForceShowSign = 1, ColourisedSign = 2
}
