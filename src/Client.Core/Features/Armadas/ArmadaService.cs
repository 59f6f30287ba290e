using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class ArmadaService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public int GetPlayerAttackArmadaCount() => 0;
    [NotBuilt] public int GetAllianceAttackingArmadaInSystem(long systemId) => 0;
    [NotBuilt] public int GetAllianceDefendingArmadaInSystem(long systemId) => 0;
    [NotBuilt] public int GetSoloArmadasInSystem(long systemId) => 0;
    [NotBuilt] public long GetMostSignificantArmadaInSystem(long systemId) => -1;
    [NotBuilt] public ArmadaAttack GetArmada(long id) => null;
}
