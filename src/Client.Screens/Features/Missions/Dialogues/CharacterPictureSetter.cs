namespace Orvex.Missions.UI;

/// <summary>The portrait beside it shows always the same person.</summary>
public class CharacterPictureSetter : Behaviour
{
    const long NoGround = -1;

    [Stored] int _characterID;

    protected override void OnEnabled() =>
        GetComponent<CharacterPicturePassthrough>()!.Setup([new ActorAssetViewerConfig(_characterID), new BackgroundAssetViewerConfig(NoGround)], null);
}
