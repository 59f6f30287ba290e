using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.FleetManagement;

namespace Vantro.Orvex.ServerTransfer;

/// <summary>The servers of a region. A move is asked about once more: it can't be taken back for nothing.</summary>
public class ServerTransferViewController : ViewController<ServerTransferContext>, IDataContextProvider
{
    [Stored] TextLocalizer _home = null!;
    [Stored] Dropdown _regions = null!;
    [Stored] BaseListContainer _servers = null!;

    protected override void OnStarted() => _regions.OnSelectedOptionChangeEvent += (index, _) => Show(index);

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _home.SetTextParameters(ServerTransferManager.NameOf(ServerTransferContext.Home.Id), ServerTransferManager.RegionOf(ServerTransferContext.Home.Region.Num));
        _regions.SetOptions(CanvasContext.Regions.Select(static region => new GenericButtonContext
        {
            OverrideLabelConfiguration = true, MainTextContext = ServerTransferManager.RegionOf(region), AppearanceType = ButtonAppearanceType.Secondary
        }).ToList(), 0);
        Show(0);
    }

    void Show(int region) => _servers.ClearAndGenerateContents(this, CanvasContext.ServersOf(CanvasContext.Regions[region], Ask));

    void Ask(ServerTransferListItemContext server)
    {
        if (FleetsManager.Instance.AnyPlayerFleetsDeployed())
        {
            MessageBox.Show(MessageBoxContext.Message(Text("server_transfer_fleets_title"), Text("server_transfer_fleets")));
            return;
        }

        var target = ServerTransferManager.NameOf(server.TargetInstance.Id);
        var words = CanvasContext.Cost is { ResourceAmt: > 0 } cost
            ? Text("server_transfer_confirm_price", target, cost.ResourceAmt, new LocaleTextContext($"resource_name_{cost.ResourceId}", "materials"))
            : Text("server_transfer_confirm", target);
        MessageBox.Show(MessageBoxContext.Question(Text("server_transfer_confirm_title"), words, () =>
        {
            ScreenManager.BlockingSpinner.LoadAndShow();
            ServerTransferManager.Instance.SendStartServerTransferRequest(server.TargetInstance.Id, () => ScreenManager.BlockingSpinner.Hide());
        }));
    }

    static LocaleTextContext Text(string identifier, params object[] parameters) => new(identifier, ServerTransferManager.TextCategory, parameters) { ForceLocalizeParams = true };
}
