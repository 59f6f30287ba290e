using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vantro.Engine.Login.Developers;

/// <summary>Shows developers the stored account of this device, in each form that it ever had, and lets them change it.</summary>
public class AccountInfoEditorCanvas : Behaviour
{
    static readonly (string Name, Func<IAccountInfo, string> Get, Action<AccountInfo, string> Set)[] Fields =
    [
        ("UserId", account => account.UserId, (account, text) => account.UserId = text),
        ("Email", account => account.Email, (account, text) => account.Email = text),
        ("Password", account => account.Password, (account, text) => account.Password = text),
        ("AdhocUsername", account => account.AdHocUsername, (account, text) => account.AdHocUsername = text),
        ("AdhocPassword", account => account.AdHocPassword, (account, text) => account.AdHocPassword = text),
        ("AuthSource", account => account.AuthSource, (account, text) => account.AuthSource = text),
        ("PreventAssociation", account => account.PreventAssociation.ToString(), (account, text) => account.PreventAssociation = bool.TryParse(text, out bool on) && on),
        ("MasterAccountId", account => account.MasterAccountId, (account, text) => account.MasterAccountId = text),
        ("MasterSessionId", account => account.MasterSessionId, (account, text) => account.MasterSessionId = text),
        ("InstanceAccountId", account => account.InstanceAccountId, (account, text) => account.InstanceAccountId = text),
        ("InstanceSessionId", account => account.InstanceSessionId, (account, text) => account.InstanceSessionId = text),
        ("ServerInstanceId", account => account.ServerInstanceId.ToString(), (account, text) => account.ServerInstanceId = int.TryParse(text, out int id) ? id : 0),
        ("LanguageCode", account => account.LanguageCode, (account, text) => account.LanguageCode = text),
        ("UserDisplayName", account => account.UserDisplayName, (account, text) => account.UserDisplayName = text),
    ];

    readonly UserPrefsAdapter _userPrefsAdapter = new();
    readonly DebugLoggerAdapter _loggerAdapter = new();

    /// <summary>The inputs stand in the order of <see cref="Fields"/>.</summary>
    [Stored] List<TextField> _inputs = new();
    [Stored] Dropdown _version;
    [Stored] Label _message;
    [Stored] Color _errorColor;
    [Stored] Color _defaultColor;
    [Stored] Color _editedColor;

    string[] _shown = [];
    Color _inputColor;

    /// <summary>The form that is chosen.</summary>
    IAccountInfoSerializer Stored => _version.SelectedIndex switch
    {
        0 => new Version1Account(_userPrefsAdapter, _loggerAdapter,
            PackagedResources.Require<GlobalAuthenticationConfigurationSO>(GlobalAuthenticationConfigurationSO.ResourcePath)),
        1 => new Version2Account(_userPrefsAdapter, _loggerAdapter),
        _ => new Version3Account(_userPrefsAdapter, _loggerAdapter),
    };

    protected override void OnStarted()
    {
        _version.SetPlainOptions(["Legacy", "Version 2", "Version 3"], 2);
        _inputColor = _inputs[0].Label!.Color;
        for (var i = 0; i < _inputs.Count; i++)
        {
            int field = i;
            _inputs[i].Ended.Add(text => OnEdited(field, text));
        }
        Show(new AccountInfo());
        Load();
    }

    public void Load()
    {
        IAccountInfo? account = null;
        bool isLoaded = Stored.TryLoad(ref account);
        if (account != null)
            Show(account);
        Say(isLoaded, "Load successful", "Load failed");
    }

    /// <summary>Writes it in today's form.</summary>
    public void Save()
    {
        AccountInfo account = Read();
        bool isSaved = new Version3Account(_userPrefsAdapter, _loggerAdapter).TrySave(account);
        if (isSaved)
            Show(account);
        Say(isSaved, "Save successful", "Save failed");
    }

    public void Clear()
    {
        bool isCleared = Stored.TryClear();
        _loggerAdapter.Log(LogLevel.Info, "Account clear: {0}", isCleared);
        if (isCleared)
            Show(new AccountInfo());
        Say(isCleared, "Clear successful", "Clear failed");
    }

    public void ResetFields()
    {
        _loggerAdapter.Log(LogLevel.Info, "Account reset");
        Show(new AccountInfo());
        Say(true, "Reset successful", "");
    }

    /// <summary>What another program or <see cref="Export"/> has put on the clipboard. A text that is no account changes nothing.</summary>
    public void Import()
    {
        try
        {
            var values = JObject.Parse(Clipboard.Text);
            var account = new AccountInfo();
            foreach ((string name, _, Action<AccountInfo, string> set) in Fields)
                set(account, values[name]?.ToString() ?? "");
            Show(account);
            Say(true, "Import successful", "");
        }
        catch (JsonException)
        {
            Say(false, "", "Import failed");
        }
    }

    public void Export()
    {
        Clipboard.Text = Read().ToFullJson(false);
        Say(true, "Export successful", "");
    }

    void Show(IAccountInfo account)
    {
        _shown = Array.ConvertAll(Fields, field => field.Get(account) ?? "");
        foreach ((TextField input, string text) in _inputs.Zip(_shown))
            (input.Text, input.Label!.Color) = (text, _inputColor);
    }

    /// <summary>What isn't saved yet stands out.</summary>
    void OnEdited(int field, string text)
    {
        string name = Fields[field].Name;
        if (text == _shown[field])
            return;
        _shown[field] = text;
        _inputs[field].Label!.Color = _editedColor;
        bool isSecret = name.Contains("Password") || name.Contains("Session");
        Log.Info($"Update field {name} with value: {(isSecret ? "***" : text)}");
    }

    AccountInfo Read()
    {
        var account = new AccountInfo();
        foreach ((TextField input, var field) in _inputs.Zip(Fields))
            field.Set(account, input.Text);
        return account;
    }

    void Say(bool isSuccess, string success, string failure) =>
        (_message.Text, _message.Color) = isSuccess ? (success, _defaultColor) : (failure, _errorColor);
}
