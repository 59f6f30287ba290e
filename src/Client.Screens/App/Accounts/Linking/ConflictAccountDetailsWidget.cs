namespace Vantro.Orvex.Login;

public class ConflictAccountDetailsContext
{
    public bool IsCurrentAccount { get; set; }
    public required string Name { get; set; }
    public required string MasterAccountID { get; set; }

    /// <summary>How far the player is there; null for an account of another server.</summary>
    public UserProfile? Profile { get; set; }
}

/// <summary>One of two accounts, and the button that chooses it.</summary>
public class ConflictAccountDetailsWidget : Widget<ConflictAccountDetailsContext>
{
    [Stored] SceneObject _currentAccountHeader;
    [Stored] SceneObject _otherAccountHeader;
    [Stored] TextLocalizer _nameLabel;
    [Stored] UserProfileDataWidget _profile;
    [Stored] GenericButtonWidget _keepButton;

    public HubEvent<ConflictAccountDetailsContext> Chosen;

    protected override void OnDidBindContext()
    {
        _currentAccountHeader.SetActive(Context.IsCurrentAccount);
        _otherAccountHeader.SetActive(!Context.IsCurrentAccount);
        _nameLabel.SetTextParameters(Context.Name);
        _profile.SceneObject.SetActive(Context.Profile != null);
        if (Context.Profile != null)
            _profile.BindDataContext(null, Context.Profile);
        OnClick(_keepButton, OnKeep);
    }

    void OnKeep() => Chosen.Raise(Context);
}
