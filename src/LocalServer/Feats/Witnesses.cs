using System.Collections.Generic;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Feats;

/// <summary>Tells everybody who keeps an eye on players what their fleets have done.</summary>
internal sealed class Witnesses(OneByOne oneByOne, AccountBook accounts)
{
    private List<IFeatWitness>? _all;

    /// <param name="owner">Of the fleet; those whom the server plays itself interest nobody.</param>
    /// <param name="feat">What it has done.</param>
    public void Tell(string owner, Feat feat)
    {
        if (accounts.Find(owner) is { IsPlayedByServer: false } player)
        {
            // Not in the constructor: most of them need fleets, and those need this class.
            _all ??= oneByOne.Make<IFeatWitness>();
            oneByOne.Tell(_all, $"{feat.GetType().Name} of {owner}", witness => witness.See(player, feat));
        }
    }
}
