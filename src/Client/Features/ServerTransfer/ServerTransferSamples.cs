/*
 * Makes contexts with which the transfer screens can be shown as samples. Both ask the manager for
 * one with the same two flags; the second then sets a destination and a progress of 0.6 on it
 * before handing it out.
 */
using Vantro.Client.UI;

namespace Vantro.Orvex.ServerTransfer;

public sealed class ServerTransferViewControllerSample : ScreenSample
{
    public override object Make() => ServerTransferManager.Instance.GetServerTransferContext(false, false);
}

/// <summary>More than half of the way to the second server.</summary>
public sealed class ServerTransferProgressViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = ServerTransferManager.Instance.GetServerTransferContext(false, false);
        context.DestinationId = 2;
        context.ThrottledProgressData.NormalizedValue = 0.6;
        return context;
    }
}
