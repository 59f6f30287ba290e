namespace Vantro.Client.UI;

/// <summary>Words for any error of a server, by its category and code. The game gets all its data anew afterwards.</summary>
public class DefaultMesssageCreator : IErrorMessageCreator
{
    const string _titleIdentifier = "{0}_error_title";
    const string _descriptionIdentifier = "{0}_error_{1}";
    const string _sharedCategory = "shared_common";
    const string AnyTitle = "shared_error_title";
    const string AnyDescription = "player_consistency_error_0";
    const string UnknownCategory = "unknown";

    public string Category => "default";

    public MessageBoxContext CreateMessage(GSError error, object[]? data)
    {
        var category = (error.Category ?? UnknownCategory).ToLowerInvariant();
        var context = MessageBoxContext.Message(
            Text(AnyTitle, _titleIdentifier, category), Text(AnyDescription, _descriptionIdentifier, category, error.Code));
        context.TitleDecorMode = MessageBox.TitleDecorMode.Error;
        context.ServerError = error;
        context.OnSelection = OnSelectionCallback;
        return context;
    }

    /// <summary>What the error means, in a line; null when nobody has put it into words.</summary>
    public static LocaleTextContext? Describe(GSError? error) =>
        TryFind(_descriptionIdentifier, (error?.Category ?? UnknownCategory).ToLowerInvariant(), error?.Code ?? 0);

    protected virtual void OnSelectionCallback(MessageBox.ButtonResult result) => Hub.App.FullSync();

    /// <param name="general">For an error that nobody has put into words.</param>
    static LocaleTextContext Text(string general, string identifier, params object[] parameters) =>
        TryFind(identifier, parameters) ?? new LocaleTextContext(general, _sharedCategory);

    static LocaleTextContext? TryFind(string identifier, params object[] parameters)
    {
        var text = new LocaleTextContext(identifier, _sharedCategory) { OverrideBaseIdentifier = true, IdentifierParameters = parameters };
        return !LanguageManager.Ready || LocaleUtilities.HasTranslation(text) ? text : null;
    }
}
