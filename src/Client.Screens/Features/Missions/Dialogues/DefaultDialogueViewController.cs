namespace Vantro.Orvex.Dialogue;

/// <summary>One person at a time, beside the words.</summary>
public class DefaultDialogueViewController : BaseDialogViewController
{
    const long NoGround = -1;

    [Stored] CharacterPicturePassthrough _characterImage;

    protected override void SetNextCharacterImages(DialogueSide nextSide, IdRefs? nextCharIds) =>
        _characterImage.Setup([new BackgroundAssetViewerConfig(NoGround), new ActorAssetViewerConfig(nextCharIds?.ArtId ?? long.MinValue)], null);
}
