/*
 * Puts its buttons and input fields on the login's blackboard under fixed string keys, where other
 * steps of the login can find them, and judges what is typed. Each end of an edit first clears the
 * complaints, then shows at most one and locks the login button. The fields start with the account
 * that was generated last, if there is one, and the dropdown reads and writes the API version of
 * the account system directly.
 */
namespace Vantro.Orvex.Login.Screens;

/// <summary>Lets a developer sign in with an e-mail address, as somebody new, or as this device did before.</summary>
public class LoginMenu : Behaviour
{
    [Stored] TextField _emailInput;
    [Stored] TextField _passwordInput;
    [Stored] Button _loginButton;
    [Stored] Button _createRandomButton;
    [Stored] Button _autologinButton;
    [Stored] Dropdown _versionDropdown;
    [Stored] SceneObject _usernameBlank;
    [Stored] SceneObject _passwordBlank;
    [Stored] SceneObject _emailInvalid;

    /// <summary>
    /// Asks only that neither field is empty; the form of the address is judged in OnEmailEndEdit.
    /// </summary>
    public bool UserInputValidDetails => _emailInput.Text.Length > 0 && _passwordInput.Text != "";

    static AccountSystem Accounts => Hub.App.AccountSystem;

    public void SetEmail(string newEmail) => _emailInput.Text = newEmail;

    protected override void OnCreated()
    {
        var blackboard = LoginSequence.Instance.Blackboard;
        blackboard.SetValue("_loginGoButton", _loginButton);
        blackboard.SetValue("_loginEmail", _emailInput);
        blackboard.SetValue("_loginPassword", _passwordInput);
        blackboard.SetValue("_registerRandomButton", _createRandomButton);
        blackboard.SetValue("_autologinButton", _autologinButton);
        FillInLastAccount();
    }

    protected override void OnStarted()
    {
        // Versions count from 1 and options from 0, so version 2 is option 1 and the order of the
        // texts has to follow the numbers of the enum.
        _versionDropdown.SetPlainOptions(["Version 1 - Legacy endpoints", "Version 2 - Compact login"], (int)Accounts.CurrentApiVersion - 1);
        _versionDropdown.OnSelectedOptionChangeEvent += (index, _) => Accounts.CurrentApiVersion = (APIVersion)(index + 1);
    }

    protected override void OnEnabled() => ClearInputErrors();

    /// <summary>What is being typed isn't judged yet.</summary>
    public void ClearInputErrors()
    {
        _usernameBlank.SetActive(false);
        _passwordBlank.SetActive(false);
        _emailInvalid.SetActive(false);
        _loginButton.Interactable = UserInputValidDetails;
    }

    public void OnEmailEndEdit()
    {
        ClearInputErrors();
        if (_emailInput.Text == "")
            Refuse(_usernameBlank);
        else if (!StringUtils.IsValidEmailAddress(_emailInput.Text))
            Refuse(_emailInvalid);
    }

    public void OnPasswordEndEdit()
    {
        ClearInputErrors();
        if (_passwordInput.Text == "")
            Refuse(_passwordBlank);
    }

    /// <summary>
    /// Relies on ClearInputErrors having run just before, which hides the other reasons, so that
    /// one shows at a time.
    /// </summary>
    void Refuse(SceneObject reason)
    {
        reason.SetActive(true);
        _loginButton.Interactable = false;
    }

    void FillInLastAccount()
    {
        var last = new AccountInfo();
        Accounts.Generator.RetrieveLastGeneratedAccount(last);
        // The password is the same for all of them, but nobody's before there is one.
        (_emailInput.Text, _passwordInput.Text) = (last.Email, last.Email == "" ? "" : last.Password);
    }
}
