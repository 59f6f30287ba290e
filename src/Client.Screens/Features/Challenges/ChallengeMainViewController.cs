namespace Vantro.Orvex.Challenges;

/// <summary>The host beside both screens of the ladders.</summary>
public class ChallengeMainViewController : ViewController<BaseChallengeLadderContext>
{
    [Stored] AssetPictureComposer _assetViewer;
    [Stored] long _actorArtID;

    protected override void AboutToShow() => _assetViewer.Setup([new BackgroundAssetViewerConfig(-1), new ActorAssetViewerConfig(_actorArtID)], null);

    protected override void AboutToHide() => _assetViewer.ReleaseAsset();
}
