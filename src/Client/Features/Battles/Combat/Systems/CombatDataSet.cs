using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Combat;

/// <summary>Shots and explosions, by what is still to be seen of them.</summary>
public class CombatDataSet : TrackedRuntimeSet<CombatVisualEntity>
{
    public bool TryFindActiveBattleEntry(int entryId, [NotNullWhen(true)] out CombatVisualEntity? result)
    {
        foreach (var entity in Span)
        {
            if (entity.Id == entryId)
            {
                result = entity;
                return true;
            }
        }

        result = null;
        return false;
    }

    public bool TryReleaseAllEntryForBattle(int battleId)
    {
        var hasReleased = false;
        for (var i = Items.Count - 1; i >= 0; i--)
        {
            var entity = Items[i];
            if (entity.BattleId != battleId)
                continue;
            RemoveAt(i);
            CombatVisualEntity.DataPool.Release(entity);
            hasReleased = true;
        }

        return hasReleased;
    }
}
