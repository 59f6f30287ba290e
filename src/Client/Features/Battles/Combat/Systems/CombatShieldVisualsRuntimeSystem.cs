/*
 * Runs on the times of the explosion of the same hit, from ExplosionTime for ExplosionLifespan.
 * The base class calls AddEntry to request the object, UpdateEntry to place it, and RemoveEntry to
 * return it after the collector has seen ShieldLifeHasEnded.
 */
namespace Vantro.Orvex.Combat;

/// <summary>Shows the flash of a shield where it was hit.</summary>
public class CombatShieldVisualsRuntimeSystem : CombatVisualsBaseRuntimeSystem
{
    protected override void AddEntry(CombatVisualEntity entity) => RequestToken(entity.EntityPoolMeta.ShieldPoolId, ref entity.ShieldVisualToken);

    protected override void UpdateEntry(CombatVisualEntity entity)
    {
        if (entity.ShieldLifeHasEnded)
            return;

        var token = entity.ShieldVisualToken;
        if (Clock.Time >= entity.ExplosionTime + entity.ExplosionLifespan ||
            token is { State: GameObjectTokenState.Invalid or GameObjectTokenState.Unknown or GameObjectTokenState.Returned })
        {
            entity.ShieldLifeHasEnded = true;
            return;
        }

        // While the object isn't allocated yet, or none was requested, each frame tries again
        // until the time is up.
        if (token is not { State: GameObjectTokenState.Allocated })
            return;

        if (token.Instance == null)
        {
            Debug.LogError("Invalid instance for shield token");
            entity.ShieldLifeHasEnded = true;
            return;
        }

        if (!entity.ShieldVFXWasAssigned)
        {
            token.Instance.Transform.Rotation = entity.CollisionRotation;
            Show(token.Instance);
            (entity.ShieldIsCollected, entity.ShieldVFXWasAssigned) = (false, true);
        }

        // The flash is set right onto the target each frame and so keeps up at any speed; without
        // a target it stays put.
        if (entity.Target is { } target)
            token.Instance.Transform.Position = target.Position + entity.CollisionOffset;
    }

    protected override void RemoveEntry(CombatVisualEntity entity) => ReturnToken(ref entity.ShieldVisualToken, ref entity.ShieldVFXWasAssigned);
}
