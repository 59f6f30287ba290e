namespace Vantro.OrvexServer.Models;

public partial struct RarityState
{
    public static implicit operator RarityState(Rarity rarity) => new((int)rarity);
}
