namespace Vantro.Client.UI;

/// <summary>Lets others find this element by a name, or by the id of what it shows.</summary>
public class RegisterUITransform : Behaviour
{
    public const string AssetLabel = "UIRegistered";

    [Stored] string _registryName = "";

    long _registryID;
    RectTransform _rect = null!;

    protected override void OnCreated()
    {
        _rect = UiTransform!;
        if (!string.IsNullOrEmpty(_registryName))
            _registryID = NameHash.Of(_registryName);
    }

    protected override void OnEnabled() => Register();

    protected override void OnDisabled() => Unregister();

    public void SetRegistryID(string newName) => SetRegistryID(NameHash.Of(newName));

    public void SetRegistryID(long newIndex)
    {
        Unregister();
        _registryID = newIndex;
        Register();
    }

    void Register()
    {
        if (CanRegister)
            Hub.UIRegistry.Register(_registryID, _rect);
    }

    void Unregister()
    {
        if (CanRegister)
            Hub.UIRegistry.Unregister(_registryID, _rect);
    }

    // Also once it is destroyed, or it would stay registered.
    bool CanRegister => !ReferenceEquals(_rect, null) && _registryID != 0;
}
