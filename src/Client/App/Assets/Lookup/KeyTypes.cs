/*
 * The kinds of key that a table can name as its primary one.
 */
namespace Vantro.Client.AssetLookup;

public enum KeyTypes
{
    Long, Enum, String
}
