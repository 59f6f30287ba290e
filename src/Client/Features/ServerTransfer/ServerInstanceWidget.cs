using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.ServerTransfer;

public class ServerInstanceWidget : Widget<ServerTransferListItemContext>
{
    [Stored] TextLocalizer _name = null!;
    [Stored] TextLocalizer _status = null!;
    [Stored] GenericButtonWidget _transfer = null!;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Context.TargetInstance.DirtyFlagsObservable.Subscribe(OnServerChanged);
        _transfer.SubscribeToOnClick(OnClick);
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        Context.TargetInstance.DirtyFlagsObservable.Unsubscribe(OnServerChanged);
        if (_transfer != null)
            _transfer.UnsubscribeFromOnClick(OnClick);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _name.SetContext(ServerTransferManager.NameOf(Context.TargetInstance.Id));
        _status.SetIdentifierParams((int)Context.Status);
        _transfer.SceneObject.SetActive(Context.Status == ServerTransferStatus.Available);
    }

    void OnServerChanged(int flags) => RefreshAppearance();

    void OnClick() => Context.OnChosen(Context);
}
