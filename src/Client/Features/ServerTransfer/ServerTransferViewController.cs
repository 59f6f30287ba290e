/*
 * Lets the player pick a region, narrow its servers by name, and ask for a move to one. A change
 * of region or of the typed text ends in Show, which builds the list anew and gives each entry Ask
 * as its callback. Ask refuses while fleets are out, else puts the question, and only a yes sends
 * the request. The name suggester is shared and static: it is filled before the first Show and
 * cleared on hiding.
 */
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.TextSuggestion;

namespace Vantro.Orvex.ServerTransfer;

/// <summary>The servers of a region. A move is asked about once more: it can't be taken back for nothing.</summary>
public class ServerTransferViewController : ViewController<ServerTransferContext>, IDataContextProvider
{
    [Stored] TextLocalizer _home = null!;
    [Stored] Dropdown _regions = null!;
    [Stored] BaseListContainer _servers = null!;

    /// <summary>Leaves those whose name contains what is typed.</summary>
    [Stored] TextField _search = null!;

    /// <summary>
    /// Index into the context's regions, not a region's number; kept so that typing filters the
    /// region on display.
    /// </summary>
    int _region;

    static ServerNameTextSuggester Names => TextSuggestionManager.ServerNames;

    protected override void OnStarted()
    {
        _regions.OnSelectedOptionChangeEvent += (index, _) => Show(index);
        _search.Changed.Add(_ => Show(_region));
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _home.SetTextParameters(ServerTransferManager.NameOf(ServerTransferContext.Home.Id), ServerTransferManager.RegionOf(ServerTransferContext.Home.Region.Num));
        _regions.SetOptions(CanvasContext.Regions.Select(static region => new GenericButtonContext
        {
            OverrideLabelConfiguration = true, MainTextContext = ServerTransferManager.RegionOf(region), AppearanceType = ButtonAppearanceType.Secondary
        }).ToList(), 0);
        // Show asks the suggester for matches, so it has to know the servers by then.
        if (!Names.IsInitialized)
            Names.Initialize(CanvasContext.Servers, ServerTransferManager.NameOf(0), CanvasContext.Regions[0]);
        _search.Text = "";
        Show(0);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        Names.Clear();
    }

    void Show(int region)
    {
        _region = region;
        var servers = CanvasContext.ServersOf(CanvasContext.Regions[region], Ask);
        // What comes back are indexes into the servers of this region, so the suggester must count
        // them in the same order as ServersOf.
        Names.RetrieveSuggestions(CanvasContext.Regions[region], _search.Text.Trim(), out var found, servers.Count);
        _servers.ClearAndGenerateContents(this, found.ConvertAll(index => servers[index]));
    }

    void Ask(ServerTransferListItemContext server)
    {
        // Checked at the click, before any question: with a fleet out the player gets only a
        // message, and nothing is sent.
        if (FleetsManager.Instance.AnyPlayerFleetsDeployed())
        {
            MessageBox.Show(MessageBoxContext.Message(Text("server_transfer_fleets_title"), Text("server_transfer_fleets")));
            return;
        }

        var target = ServerTransferManager.NameOf(server.TargetInstance.Id);
        // A missing cost and one of 0 both give the question without a price; a cost of 500 names
        // the server, the 500 and the resource.
        var words = CanvasContext.Cost is { ResourceAmt: > 0 } cost
            ? Text("server_transfer_confirm_price", target, cost.ResourceAmt, new LocaleTextContext($"resource_name_{cost.ResourceId}", "materials"))
            : Text("server_transfer_confirm", target);
        MessageBox.Show(MessageBoxContext.Question(Text("server_transfer_confirm_title"), words, () =>
        {
            // Blocks the screen before the request goes out; the callback given to the manager
            // lifts it again.
            ScreenManager.BlockingSpinner.LoadAndShow();
            ServerTransferManager.Instance.SendStartServerTransferRequest(server.TargetInstance.Id, () => ScreenManager.BlockingSpinner.Hide());
        }));
    }

    static LocaleTextContext Text(string identifier, params object[] parameters) => new(identifier, ServerTransferManager.TextCategory, parameters) { ForceLocalizeParams = true };
}
