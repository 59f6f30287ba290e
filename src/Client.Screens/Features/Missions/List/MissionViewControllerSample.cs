namespace Vantro.Orvex.Missions;

/// <summary>The player's own missions, or one for developers when there are none.</summary>
public sealed class MissionViewControllerSample : ScreenSample
{
    public override object Make()
    {
        MissionManager.Instance.TryGetSectionMeta(MissionListView.Accepted, NodeAddress.InvalidAddress, out var meta);
        var context = MissionManager.Instance.GetSectionContext(meta!);
        if (context.ListCount > 0)
            return context;

        var words = new SpokenWords();
        var own = MissionManager.Instance.MakeContext([words.Offered(), words.Played()], meta);
        own.CurrentIndex = 0;
        // Nobody would have it stop listening later on.
        own.Dispose();
        return own;
    }
}
