using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Feats;

/// <summary>Hears of each feat of a person. Found by its type.</summary>
internal interface IFeatWitness
{
    void See(Player player, Feat feat);
}
