/*
 * Tells the kinds of suggestion apart, so that AutoSuggestItem can colour them.
 */
namespace Vantro.Client.Tools;

public enum AutoSuggestItemType
{
    BEHAVIOUR, FIELD, PROPERTY, METHOD
}
