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

public sealed class ServerSearchSample : ScreenSample
{
    public override object Make()
    {
        var names = new ServerNameTextSuggester();
        names.Initialize(["Aldwyn", "Halcyon", "Meridian"]);
        return new InputFieldPopupViewControllerContext
        {
            TitleLocaleContext = new LocaleTextContext("Inner region", ""), OnConfirmed = static _ => { }, TextSuggestionListContext = new TextSuggestionListWidgetContext { TextSuggester = names }
        };
    }
}
