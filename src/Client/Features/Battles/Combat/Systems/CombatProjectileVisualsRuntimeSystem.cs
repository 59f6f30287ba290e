/*
 * Draws a shot with two objects: the unseen tracker that CombatTrackersRuntimeSystem launches, and
 * the visual requested here. Their tokens are filled independently, so an allocated visual waits
 * until TrackerWasAssigned is set; then Place prepares and shows it, and Follow copies the
 * tracker's position and rotation each frame. A failure sets ProjectileLifeHasEnded, after which
 * the collector takes the entity out and RemoveEntry returns the visual.
 */
namespace Vantro.Orvex.Combat;

/// <summary>Shows each shot where the object is that carries it.</summary>
public class CombatProjectileVisualsRuntimeSystem : CombatVisualsBaseRuntimeSystem
{
    protected override void AddEntry(CombatVisualEntity entity) => RequestToken(entity.WeaponPoolMeta.WeaponPoolId, ref entity.ProjectileVisualToken);

    protected override void UpdateEntry(CombatVisualEntity entity)
    {
        if (entity.ProjectileVisualToken is not { } token || entity.ProjectileLifeHasEnded)
            return;

        switch (token.State)
        {
            case GameObjectTokenState.Invalid or GameObjectTokenState.Unknown:
                entity.ProjectileLifeHasEnded = true;
                return;
            // A visual taken back before it was shown is asked for again, as the tracker is there
            // and the shot goes on.
            case GameObjectTokenState.Returned when !entity.ProjectileWasAssigned && entity.TrackerWasAssigned:
                RequestToken(entity.WeaponPoolMeta.WeaponPoolId, ref entity.ProjectileVisualToken);
                return;
            // Launch in the tracker system sets the handler that Place needs, hence the wait for
            // the tracker.
            case GameObjectTokenState.Allocated when !entity.ProjectileWasAssigned && entity.TrackerWasAssigned:
                Place(entity, token.Instance);
                break;
        }

        // Place may have failed just above, so the flags are checked again before anything is
        // moved.
        if (!entity.ProjectileWasAssigned || entity.ProjectileLifeHasEnded || entity.ProjectileHandler.OrNull() is not { } handler)
            return;

        if (token.Instance == null)
        {
            Debug.LogError("CombatProjectileVisualsRuntimeSystem: Invalid token found when updating position");
            entity.ProjectileLifeHasEnded = true;
            return;
        }

        Follow(token.Instance, handler);
        if (handler is CombatLancorHandler beam)
            beam.UpdateTransform();
    }

    protected override void RemoveEntry(CombatVisualEntity entity) => ReturnToken(ref entity.ProjectileVisualToken, ref entity.ProjectileWasAssigned);

    static void Place(CombatVisualEntity entity, SceneObject? visual)
    {
        if (visual == null || entity.ProjectileHandler.OrNull() is not { } handler)
        {
            Debug.LogError("CombatProjectileVisualsRuntimeSystem: Invalid token found when assigning");
            entity.ProjectileLifeHasEnded = true;
            return;
        }

        if (handler is CombatLancorHandler beam)
        {
            // A beam needs its material settings, so a visual that lacks them ends the shot before
            // it is shown.
            if (visual.GetComponent<LancorMaterialSettings>() is not { } look)
            {
                Debug.LogErrorFormat("CombatProjectileVisualsRuntimeSystem: UpdateEntry - failed to get the material setting for lancor {0}", visual.Name);
                entity.ProjectileLifeHasEnded = true;
                return;
            }

            beam.SetLancorMaterialSettings(look);
        }

        // Moved before it is made active, so it doesn't appear for a moment where it was last
        // used.
        Follow(visual, handler);
        Show(visual);
        (entity.ProjectileIsCollected, entity.ProjectileWasAssigned) = (false, true);
    }

    static void Follow(SceneObject visual, CombatSpawnableHandler handler) =>
        (visual.Transform.Position, visual.Transform.Rotation) = (handler.Transform.Position, handler.Transform.Rotation);
}
