namespace Vantro.Orvex.Chests;

/// <summary>Who appears while a crate is opened.</summary>
public enum ChestActorIds
{
    Storyboard = -1, Background, Camera, Chest, Effect, DetailScreen, Officer, OfficerTeleport
}

public class ChestActorDefinition : DynamicActorBase<ChestActorIds>;

/// <summary>Tells the crate, or whoever comes out of it, what to do.</summary>
public class ChestActorCommand : ActorCommand<ChestActorIds>;
