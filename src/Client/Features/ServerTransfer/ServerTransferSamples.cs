using Vantro.Client.UI;

namespace Vantro.Orvex.ServerTransfer;

public sealed class ServerTransferViewControllerSample : ScreenSample
{
    public override object Make() => new ServerTransferContext();
}

public sealed class ServerTransferProgressViewControllerSample : ScreenSample
{
    public override object Make() => ServerTransferManager.Instance;
}
