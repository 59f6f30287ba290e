#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Where a tech is built in.</summary>
[NotBuilt]
public enum ForbiddenTechEquipState
{
    NotEquipped, EquippedShipInFleet, EquippedShipInHangar
}
