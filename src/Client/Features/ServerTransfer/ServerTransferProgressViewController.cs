/*
 * Hands the transfer progress of the manager to the bar's animator on each update, and leaves the
 * bar as it is while there is no context.
 */
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.ServerTransfer;

public class ServerTransferProgressViewController : ViewController<ServerTransferManager>
{
    static readonly int s_progress = NameHash.Of("Progress");

    [Stored] Animator _bar = null!;

    protected override void OnUpdate()
    {
        if (CanvasContext != null)
            _bar.SetFloatWrapper(s_progress, CanvasContext.Progress);
    }
}
