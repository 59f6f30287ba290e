/*
 * Keeps the rarity as a number until conversion casts it.
 */
namespace Vantro.OrvexServer.Models;

public partial class ChestItemParamsJson
{
    internal int _rawRarity;
}
