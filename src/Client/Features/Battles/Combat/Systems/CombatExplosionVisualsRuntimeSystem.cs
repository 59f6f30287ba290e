/*
 * Handles the explosion part of each entity for the base class: AddEntry asks for an object,
 * UpdateEntry places it once it is allocated and then moves it, and RemoveEntry gives it back.
 * UpdateEntry marks the end only in ExplosionLifeHasEnded; CombatGarbageCollectorRuntimeSystem
 * reads that and takes the entity out of the set, which leads to RemoveEntry in LateUpdate.
 */
namespace Vantro.Orvex.Combat;

/// <summary>Shows hits, which drift with the ship that was hit, and the ends of ships.</summary>
public class CombatExplosionVisualsRuntimeSystem : CombatVisualsBaseRuntimeSystem
{
    /// <summary>Units that an explosion drifts in a second.</summary>
    [Stored] float _explosionFollowSpeed;

    /// <summary>
    /// If the chosen id is below zero, RequestToken leaves the token null, and the hit runs out its
    /// time unseen.
    /// </summary>
    protected override void AddEntry(CombatVisualEntity entity) => RequestToken(entity.HitTarget switch
    {
        HitType.FinalBlow => entity.EntityPoolMeta.ExplosionPoolId,
        HitType.SelfDestruct => entity.ExplosionPoolMeta.ExplosionPoolId,
        _ => entity.WeaponPoolMeta.ExplosionPoolId
    }, ref entity.ExplosionVisualToken);

    protected override void UpdateEntry(CombatVisualEntity entity)
    {
        if (entity.ExplosionLifeHasEnded)
            return;

        var token = entity.ExplosionVisualToken;
        // A null token matches no state, so it ends by time alone: a hit at 10 with a lifespan of
        // 1.5 ends at 11.5.
        if (Clock.Time >= entity.ExplosionTime + entity.ExplosionLifespan ||
            token is { State: GameObjectTokenState.Invalid or GameObjectTokenState.Unknown or GameObjectTokenState.Returned })
        {
            entity.ExplosionLifeHasEnded = true;
            return;
        }

        if (token is not { State: GameObjectTokenState.Allocated })
            return;

        if (token.Instance == null)
        {
            Debug.LogError("Invalid instance for explosion token");
            entity.ExplosionLifeHasEnded = true;
            return;
        }

        var place = token.Instance.Transform;
        if (!entity.ExplosionWasAssigned)
        {
            (place.Position, place.Rotation) = (entity.CollisionPosition, entity.CollisionRotation);
            Show(token.Instance);
            // One that was seen before would go on at its end.
            token.Instance.GetComponent<Animator>().OrNull()?.Rebind();
            (entity.ExplosionIsCollected, entity.ExplosionWasAssigned) = (false, true);
        }

        // Without a target the explosion stays where it is; a speed of 5 over 0.02 seconds moves
        // it by 0.1 at most.
        if (entity.Target is { } target)
            place.Position = Vectors.MoveTowards(place.Position, target.Position + entity.CollisionOffset, _explosionFollowSpeed * Clock.Delta);
    }

    protected override void RemoveEntry(CombatVisualEntity entity) => ReturnToken(ref entity.ExplosionVisualToken, ref entity.ExplosionWasAssigned);
}
