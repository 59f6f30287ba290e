/*
 * Keeps no state and spawns nothing: setup and release do nothing, and ExplodeEntity answers false
 * for each entity.
 */
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Combat;

[NotBuilt]
public class ExplosionSpawner : Behaviour
{
    public void Initialize(long entityId)
    {
    }

    public void SetupConfig(long entityId, CombatSpawnableConfig config)
    {
    }

    public bool ExplodeEntity(long entityId, Vector3 position, Quaternion rotation) => false;

    public void Release()
    {
    }
}
