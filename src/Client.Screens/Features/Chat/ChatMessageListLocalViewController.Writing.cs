namespace Vantro.Orvex.Chat;

// What the player writes, until the server has it. What is only begun waits in its channel.
public partial class ChatMessageListLocalViewController
{
    const int DefaultMessageLength = 500;

    // How the server refuses a line from whoever has written many.
    const int TooManyLines = 29;

    [Stored] TextField _inputField;
    [Stored] GenericButtonWidget _sendButton;

    bool _shouldFocus;

    /// <summary>Raised after each try to send something.</summary>
    public HubEvent OnMessageSent;

    static int MessageMaxCharLimit => GameSettingsManager.Instance.PlatformConfig?.ChatConfig?.MessageCharLimit is > 0 and var limit ? limit : DefaultMessageLength;

    void BindInput()
    {
        _inputField.Limit = MessageMaxCharLimit;
        _inputField.Text = CanvasContext.TakeDraft(_channel);
        _inputField.Changed.Add(VerifyInput);
        _inputField.Submitted.Add(OnSubmitted);
        _sendButton.SubscribeToOnClick(SendMessageFromInputField);
        VerifyInput(_inputField.Text);
        _shouldFocus = true;
    }

    void ReleaseInput()
    {
        _inputField.Changed.Remove(VerifyInput);
        _inputField.Submitted.Remove(OnSubmitted);
        _sendButton.UnsubscribeFromOnClick(SendMessageFromInputField);
        CanvasContext?.KeepDraft(_channel, _inputField.Text);
    }

    void VerifyInput(string text) => _sendButton.OverrideInteractable(!string.IsNullOrWhiteSpace(text));

    /// <summary>The field lets go of the keyboard after this, but whoever has said one thing goes on.</summary>
    void OnSubmitted(string text)
    {
        SendMessageFromInputField();
        _shouldFocus = true;
    }

    void KeepFocus()
    {
        if (!_shouldFocus)
            return;
        _shouldFocus = false;
        _inputField.Focus();
    }

    void SendMessageFromInputField()
    {
        if (!string.IsNullOrWhiteSpace(_inputField.Text) && SendMessage(_inputField.Text))
            _inputField.Text = "";
        OnMessageSent.Raise();
    }

    bool SendMessage(string text)
    {
        var chat = Chat;
        if (chat.IsPlayerBlocked(CanvasContext.ChatPlayerId))
        {
            MessageBox.Show(MessageBoxContext.Message(_chatLocaleSettings.WarningTitleContext, _chatLocaleSettings.BlockedUserMessageContext));
            return false;
        }

        GameEvents.UI_CHAT_ON_MESSAGE_SEND.Post(text);
        Message? message = null;
        message = chat.SendMessage(_channel, text, new CallbackContainer<string>(null, error => OnSendFailed(message, error)));
        if (message == null)
            return false;

        ProcessMessage(message);
        ScrollToBottom();
        return true;
    }

    void OnSendFailed(Message? message, GSError? error)
    {
        if (error?.Code == TooManyLines)
            MessageBox.Show(MessageBoxContext.Message(_chatLocaleSettings.WarningTitleContext, _chatLocaleSettings.TooManyLinesContext));
        if (RowOf(message) is { } row)
            row.SetMessageSendFailed();
    }

    void OnResendMessage(Message message)
    {
        // Whoever can't write here now keeps the line.
        if (!SendMessage(message.RawText))
            return;
        Chat.ForgetUnsentMessage(message);
        Remove(message);
    }
}
