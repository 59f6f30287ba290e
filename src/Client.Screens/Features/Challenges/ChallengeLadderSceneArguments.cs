namespace Vantro.Orvex.Challenges;

/// <summary>Opens a ladder that has just been unlocked.</summary>
public class ChallengeLadderSceneArguments(EntitySlot entitySlot, bool isNewlyUnlocked) : SceneData
{
    public EntitySlot EntitySlot => entitySlot;
    public bool IsNewlyUnlocked => isNewlyUnlocked;
}
