namespace Vantro.Orvex.BulkDownloader;

public sealed class BulkDownloadViewControllerSample : ScreenSample
{
    public override object Make() => new SlideShowContext { DoBulkDownload = true };
}
