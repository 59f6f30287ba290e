namespace Vantro.Client.Tools;

/// <summary>Who appears while two people talk.</summary>
public enum TalkActorIds
{
    Left, Right, Ship,

    /// <summary>Seen only by the camera.</summary>
    View
}

public sealed class TalkActor : DynamicActorBase<TalkActorIds>
{
    /// <summary>Whose figure stands there.</summary>
    [Stored] public string _person = "";
}

public sealed class TalkCommand : ActorCommand<TalkActorIds>;
