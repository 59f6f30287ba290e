namespace Vantro.Orvex.ServerTransfer;

/// <summary>What is said about other servers.</summary>
public class ServerTransferLocaleSettings : LocaleSettings
{
    const string Category = "server_transfer";

    /// <summary>Asks once more. Gets the player's region and server, then those of the destination.</summary>
    [Stored] public MessageBoxContext TransferRegionMessageBoxContext = null!;

    /// <summary>Warns that the other server is in another region.</summary>
    [Stored] public MessageBoxContext DifferentRegionMessageBoxContext = null!;
    [Stored] public MessageBoxContext ShipsDeployedMessageBoxContext = null!;

    /// <summary>Gets the region and the server where the player still is, and why.</summary>
    [Stored] public MessageBoxContext TransferFailedMessageBoxContext = null!;

    /// <inheritdoc cref="TransferFailedMessageBoxContext"/>
    [Stored] public MessageBoxContext TemporaryTransferFailedMessageBoxContext = null!;

    public LocaleTextContext InfoPopupTitleContext { get; } = new("server_transfer_info_title", Category);
    public LocaleTextContext InfoPopupNarrativeContext { get; } = new("server_transfer_info_body", Category);
    public LocaleTextContext TransferButtonContext { get; } = new("server_transfer_transfer_button", Category);
    public LocaleTextContext UnavailableButtonContext { get; } = new("server_transfer_unavailable", Category);

    /// <summary>A region's name, by its number.</summary>
    public LocaleTextContext ServerRegionContext { get; } = Text("server_transfer_region_{0}");

    /// <summary>A server's name, by its id.</summary>
    public LocaleTextContext ServerNameContext { get; } = Text("server_transfer_server_{0}");

    /// <summary>What it is like there, by the server's id.</summary>
    public LocaleTextContext ServerCharacterContext { get; } = Text("server_transfer_about_{0}");

    /// <summary>Why the player can't go there, by its <see cref="ServerTransferObstacle"/>.</summary>
    public LocaleTextContext ObstacleContext { get; } = Text("server_transfer_obstacle_{0}");
    public LocaleTextContext NoServerSuggestionsFoundContext { get; } = Text("server_transfer_search_not_found");
    public LocaleTextContext LoadingServerSuggestionsContext { get; } = new("data_fetch_in_progress", "shared_common") { OverrideBaseIdentifier = true };
    public LocaleTextContext SearchServerTitleContext { get; } = Text("server_transfer_search_title");
    public LocaleTextContext SearchServerContext { get; } = Text("server_transfer_search");
    public LocaleTextContext ClearSearchServerContext { get; } = Text("server_transfer_clear_search");

    protected override bool GenerateIdsInternal(ref string message)
    {
        message = "[ServerTransferLocaleSetting] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "[ServerTransferLocaleSetting] ExportIdsInternal text generation is successful";
        return true;
    }

    static LocaleTextContext Text(string identifier) => new(identifier, Category) { OverrideBaseIdentifier = true };
}
