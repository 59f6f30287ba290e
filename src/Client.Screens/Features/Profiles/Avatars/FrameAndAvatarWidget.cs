/*
 * Draws the Portrait that FrameAndAvatarsManager hands out for the context's avatar and frame.
 * Choose takes one and listens for its changes; Drop stops listening and gives it back, so that
 * each Take is matched by a GiveBack. When the context changes, Choose runs again and keeps the
 * portrait if the pair is still the same. SetWidgetData copies textures, materials and loading
 * states to the images and the animator.
 */
namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Draws a portrait in its frame. While its pictures are on their way, and when they can't be had, its animator shows something else.</summary>
public class FrameAndAvatarWidget : Widget<FrameAndAvatarContext>
{
    static readonly int AvatarLoadingStatus = NameHash.Of("Avatar.LoadingStatus");
    static readonly int HasAvatar = NameHash.Of("HasAvatar");
    static readonly int FrameLoadingStatus = NameHash.Of("Frame.LoadingStatus");
    static readonly int HasFrame = NameHash.Of("HasFrame");

    [Stored] Animator _animator;
    [Stored] RawImage _avatarImage;

    /// <summary>Lies over the portrait, for frames that aren't painted into it.</summary>
    [Stored] RawImage _frameImage;

    /// <summary>
    /// Held from Choose until Drop, and null outside that time.
    /// </summary>
    Portrait? _portrait;
    (Cosmetic? Avatar, Cosmetic? Frame) _shown;

    static FrameAndAvatarsManager Avatars => FrameAndAvatarsManager.Instance;

    protected override void OnDidBindContext() => Choose();

    protected override void OnAboutToReleaseContext() => Drop();

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        Choose();
        RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        if (_portrait == null)
            return;

        // The shared sheet serves only a portrait that has a place in it, on an image no taller
        // than PortraitSheet.Side. If Side were 64, a height of 64 would use the sheet and 65 the
        // full picture.
        var isSmall = _portrait.SmallPlace >= 0 && ((RectTransform)_avatarImage.Transform).ScreenRect.Height <= PortraitSheet.Side;
        _avatarImage.Texture = isSmall ? Avatars.Sheet.Texture : _portrait.Picture;
        // The full rectangle has to be set again for a picture of its own, or the part cut from
        // the sheet earlier would stay.
        _avatarImage.UvRect = isSmall ? PortraitSheet.PartOf(_portrait.SmallPlace) : new Rect(0, 0, 1, 1);
        _frameImage.Texture = _portrait.FrameLayer;
        Dress(_avatarImage, isSmall ? null : _portrait.AvatarMaterial);
        Dress(_frameImage, _portrait.FrameMaterial);
        _avatarImage.Enabled = _portrait.Picture != null;
        _frameImage.Enabled = !isSmall && _portrait.FrameLayer != null;
        Tell(_portrait.AvatarStatus, _portrait.FrameStatus);
    }

    protected override void ClearWidgetData()
    {
        _avatarImage.Enabled = _frameImage.Enabled = false;
        Tell(DataStatus.Loading, DataStatus.Loading);
    }

    /// <summary>Leaves the same material alone: to set one has the picture drawn anew.</summary>
    static void Dress(RawImage image, Material? material)
    {
        if (image.Material != material)
            image.Material = material;
    }

    void Choose()
    {
        var wanted = (m_context.AvatarItem, m_context.FrameItem);
        // _shown keeps the last pair after Drop, so an equal pair alone doesn't mean that a
        // portrait is held.
        if (_portrait != null && wanted == _shown)
            return;

        // Has to come before _portrait is overwritten, or the old portrait would keep its handler
        // and never be given back.
        Drop();
        _shown = wanted;
        _portrait = Avatars.Take(wanted.AvatarItem, wanted.FrameItem);
        _portrait.Changed += RefreshAppearance;
    }

    void Drop()
    {
        if (_portrait == null)
            return;
        _portrait.Changed -= RefreshAppearance;
        Avatars.GiveBack(_portrait);
        _portrait = null;
    }

    void Tell(DataStatus avatar, DataStatus frame)
    {
        _animator.SetIntegerSafe(AvatarLoadingStatus, (int)avatar);
        _animator.SetIntegerSafe(FrameLoadingStatus, (int)frame);
        // Without a context both flags are false.
        _animator.SetBoolSafe(HasAvatar, m_context?.AvatarItem != null);
        _animator.SetBoolSafe(HasFrame, m_context?.FrameItem != null);
    }
}
