using System;

namespace Vantro.Client.Tools;

/// <summary>Shows any portrait in any frame, by their art ids, in each size that the game has.</summary>
public sealed class AvatarSandboxViewController : Behaviour, IDataContextProvider
{
    [Stored] FrameAndAvatarWidget[] _avatars = [];
    [Stored] TextField _avatarId;
    [Stored] TextField _frameId;
    [Stored] Button _setButton;

    protected override void OnStarted() => SetButtonClicked();

    public void CharacterChangedEventHandler(string text) => _setButton.Interactable = _avatarId.Text != "" && _frameId.Text != "";

    /// <summary>0 stands for no portrait.</summary>
    public void SetButtonClicked()
    {
        if (!long.TryParse(_avatarId.Text, out var avatar) || !long.TryParse(_frameId.Text, out var frame))
            return;

        var context = new FrameAndAvatarContext(true, SpecManager.Instance.GetCosmeticByArtId(Math.Max(1, frame), CosmeticType.Frame),
            avatar > 0 ? SpecManager.Instance.GetCosmeticByArtId(avatar, CosmeticType.Avatar) : null, CosmeticType.Unknown);
        foreach (var widget in _avatars)
            widget.Present(this, context);
    }
}
