#nullable disable
using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Login;

public class ConflictAccountDetailsContext
{
    public bool IsCurrentAccount { get; set; }
    public string Name { get; set; }
    public string MasterAccountID { get; set; }

    /// <summary>How far the player is there; null for an account of another server.</summary>
    public UserProfile Profile { get; set; }
}

/// <summary>One of two accounts, and the button that chooses it.</summary>
public class ConflictAccountDetailsWidget : Widget<ConflictAccountDetailsContext>
{
    [Stored] SceneObject _currentAccountHeader;
    [Stored] SceneObject _otherAccountHeader;
    [Stored] TextLocalizer _nameLabel;
    [Stored] UserProfileDataWidget _profile;
    [Stored] GenericButtonWidget _keepButton;

    public event Action<ConflictAccountDetailsContext> Chosen;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _currentAccountHeader.SetActive(Context.IsCurrentAccount);
        _otherAccountHeader.SetActive(!Context.IsCurrentAccount);
        _nameLabel.SetTextParameters(Context.Name);
        _profile.SceneObject.SetActive(Context.Profile != null);
        if (Context.Profile != null)
            _profile.BindDataContext(null, Context.Profile);
        _keepButton.SubscribeToOnClick(OnKeep);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_keepButton != null)
            _keepButton.UnsubscribeFromOnClick(OnKeep);
    }

    void OnKeep() => Chosen?.Invoke(Context);
}
