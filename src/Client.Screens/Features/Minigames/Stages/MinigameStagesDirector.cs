/*
 * Prepares the context of the stage list and fills it when the server's data arrives. Entering
 * builds a new context from what is known; if that holds no stages, it is marked as preparing and
 * the minigames are requested. RegenerateContext later fills that same context, whose flag tells
 * its subscribers.
 */
namespace Vantro.Orvex.Minigames;

/// <summary>Shows the stages of the first game within the game, also before the server has told of it.</summary>
public class MinigameStagesDirector : SectionDirectorLoadAndShow
{
    MinigameStagesContext? StagesContext => _context as MinigameStagesContext;
    static MinigamesManager Minigames => MinigamesManager.Instance;

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = PrepareContext();
        // Read before SetState puts the new context in the old one's place, or the player's last
        // pick would be lost.
        context.Picked = (storage.GetState(MySectionId) as MinigameStagesContext)?.Picked;
        storage.SetState(MySectionId, context);
        context.IsPreparingData = !context.IsContextValid();
        // The last answer may have got lost.
        if (context.IsPreparingData)
            Minigames.RequestMinigames();
        return context;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        MinigameEvents.MinigamesDataUpdatedEvent += RegenerateContext;
        return base.OnSectionEnterPrepareActivate(status, storage, ref answer);
    }

    static MinigameStagesContext PrepareContext() => new(Minigames.GetFirstMinigame());

    void RegenerateContext()
    {
        if (StagesContext is not { } context)
            return;
        if (Minigames.GetFirstMinigame() is not { } minigame)
        {
            Debug.LogError("Minigames: Can't find any minigame events - Something wrong with event fetching");
            return;
        }

        // Cleared before the update, because the update raises the flag on which the view
        // refreshes, and the view reads this value then.
        context.IsPreparingData = false;
        context.UpdateContext(minigame);
    }
}
