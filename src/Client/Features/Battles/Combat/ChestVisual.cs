using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

/// <summary>Says how rare the chest is that its object shows.</summary>
public class ChestVisual : Behaviour
{
    public RarityState Rarity { get; set; } = RarityState.Common;
}
