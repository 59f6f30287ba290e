/*
 * Reports that there are no armadas: the counts are 0 and a lookup gives null, whichever id is
 * asked about.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class ArmadaService(ServerContext ctx) : GSService(ctx)
{
    public int GetPlayerAttackArmadaCount() => 0;
    public int GetAllianceAttackingArmadaInSystem(long systemId) => 0;
    public int GetAllianceDefendingArmadaInSystem(long systemId) => 0;
    public int GetSoloArmadasInSystem(long systemId) => 0;
    /// <summary>
    /// The answer for none is -1, not 0, so test for it before using it as an id.
    /// </summary>
    public long GetMostSignificantArmadaInSystem(long systemId) => -1;
    public ArmadaAttack GetArmada(long id) => null;
}
