namespace Vantro.Orvex.AssetViewer;

public enum AssetViewerPromiseState
{
    Requested, Loading, Loaded, Preparing, ReadyForDisplay, RequestDisplay, Displaying, RequestUnload, Unloaded, Failed
}
