using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// Tells the player of errors, one at a time and never the same twice before it was answered. A replacement may stand in for all of them
/// while the game is about to start anew.
/// </summary>
public class ErrorDialogManager
{
    const string UnknownCategory = "unknown";

    readonly Queue<MessageBoxContext> _errorCfgQueue = new();
    readonly Dictionary<string, IErrorMessageCreator> _errorMessageCreators = new();
    readonly IErrorMessageCreator _defaultErrorMessageCreator = new DefaultMesssageCreator();
    MessageBoxContext? _replacementCfg;
    MessageBoxContext? _currentlyShownContext;

    public bool IsDialogOverrideEnabled { get; set; }
    public bool IsDialogDisplayed => _currentlyShownContext != null;
    public IErrorMessageCreator DefaultErrorMessageCreator => _defaultErrorMessageCreator;

    public void AddError(GSError? error) => AddError(error, null);

    /// <param name="error">Null for a refusal without words.</param>
    /// <param name="data">What the words need to know: a mission, an alliance.</param>
    public void AddError(GSError? error, object[]? data)
    {
        error ??= new GSError();
        AddError(CreatorOf(error).CreateMessage(error, data));
    }

    public void AddError(LocaleTextContext title, LocaleTextContext description)
    {
        var context = MessageBoxContext.Message(title, description);
        context.TitleDecorMode = MessageBox.TitleDecorMode.Error;
        AddError(context);
    }

    public void AddError(MessageBoxContext msgConfig)
    {
        if (!IsDialogOverrideEnabled)
        {
            msgConfig.OnSelection -= HandleOnDialogCloseButton;
            msgConfig.OnSelection += HandleOnDialogCloseButton;
        }
        else if (_replacementCfg != null && msgConfig != _replacementCfg)
        {
            Debug.LogError($"Overriding Error dialog. Original error: {msgConfig.DescriptionContext.Identifier}");
            msgConfig = _replacementCfg;
        }

        EnqueueError(msgConfig);
        ShowOrIgnoreLatestError();
    }

    /// <summary>The first for a category stays.</summary>
    public void AddErrorMessageCreator(IErrorMessageCreator messageCreator)
    {
        if (!_errorMessageCreators.TryAdd(messageCreator.Category, messageCreator))
            Debug.LogError($"And error handler for category '{messageCreator.Category}' has already been defined.");
    }

    public void RemoveErrorHandler(IErrorMessageCreator messageCreator)
    {
        var category = messageCreator.Category;
        if (!_errorMessageCreators.TryGetValue(category, out var assigned))
            Debug.LogError($"Unable to remove error handler for category '{category}' as none is assigned - trying to remove {messageCreator}");
        else if (assigned != messageCreator)
            Debug.LogError($"Unable to remove error handler for category '{category}' as one is assigned and does not match {messageCreator}");
        else
            _errorMessageCreators.Remove(category);
    }

    public bool DoesErrorHaveCustomHandler(GSError error) => _errorMessageCreators.ContainsKey(error.Category ?? UnknownCategory);

    /// <summary>Lets every error show this dialog from now on. Closing it drops what else was waiting.</summary>
    public void EnableDialogOverride(MessageBoxContext replacementCfg)
    {
        replacementCfg.OnSelection -= HandleOnOverrideDialogCloseButton;
        replacementCfg.OnSelection += HandleOnOverrideDialogCloseButton;
        IsDialogOverrideEnabled = true;
        _replacementCfg = replacementCfg;
    }

    public void ShowOverride()
    {
        if (_replacementCfg == null)
            return;

        EnqueueError(_replacementCfg);
        ShowOrIgnoreLatestError();
    }

    public void AllMessageBoxClosed() => _currentlyShownContext = null;

    /// <summary>A box went without an answer: by its close button, or because what it waited for has ended.</summary>
    internal void OnDialogGone(MessageBoxContext context)
    {
        if (context == _currentlyShownContext)
            HandleOnDialogCloseButton(MessageBox.ButtonResult.None);
    }

    IErrorMessageCreator CreatorOf(GSError error) =>
        _errorMessageCreators.GetValueOrDefault(error.Category ?? UnknownCategory, _defaultErrorMessageCreator);

    void EnqueueError(MessageBoxContext context)
    {
        var isOnScreen = IsDialogDisplayed && MessageBoxContext.AreContextsEqual(context, _currentlyShownContext);
        if (!isOnScreen && !_errorCfgQueue.Any(waiting => MessageBoxContext.AreContextsEqual(context, waiting)))
            _errorCfgQueue.Enqueue(context);
    }

    void ShowOrIgnoreLatestError()
    {
        if (IsDialogDisplayed || !MessageBox.CanShow() || !_errorCfgQueue.TryDequeue(out var next))
            return;

        _currentlyShownContext = next;
        MessageBox.Show(next);
    }

    void HandleOnDialogCloseButton(MessageBox.ButtonResult result)
    {
        _currentlyShownContext = null;
        ShowOrIgnoreLatestError();
    }

    void HandleOnOverrideDialogCloseButton(MessageBox.ButtonResult result)
    {
        _currentlyShownContext = null;
        _errorCfgQueue.Clear();
    }
}
