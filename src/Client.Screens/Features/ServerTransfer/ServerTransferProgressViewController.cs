namespace Vantro.Orvex.ServerTransfer;

/// <summary>Shows the way to another server. It leads nowhere else.</summary>
public class ServerTransferProgressViewController : ViewController<ServerTransferContext>, IDataContextProvider
{
    static readonly int s_isTempServerTransfer = NameHash.Of("IsTempServerTransfer");
    static readonly int s_isInvading = NameHash.Of("IsInvading");

    [Stored] Animator _animator;
    [Stored] ProgressBarWidget _progressBarWidget;

    /// <summary>The server to leave, and the destination.</summary>
    [Stored] TextLocalizer _from;
    [Stored] TextLocalizer _to;
    [Stored] ImageSelector _fromPicture;
    [Stored] ImageSelector _toPicture;

    protected override void OnDidBindCanvasContext() => _progressBarWidget.BindDataContext(this, CanvasContext.ThrottledProgressData);

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        _animator.SetBoolSafe(s_isTempServerTransfer, CanvasContext.IsTempServerTransfer);
        _animator.SetBoolSafe(s_isInvading, CanvasContext.IsOnRivalServer);
        Show(_from, _fromPicture, CanvasContext.CurrentId);
        Show(_to, _toPicture, CanvasContext.DestinationId);
    }

    static void Show(TextLocalizer? name, ImageSelector? picture, uint server)
    {
        if (name != null)
            name.SetContext(ServerTransferManager.NameOf(server));
        if (picture != null)
            picture.SetIdentifierParams(server);
    }
}
