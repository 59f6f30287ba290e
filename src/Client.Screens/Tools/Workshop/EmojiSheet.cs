namespace Vantro.Client.Tools;

/// <summary>A line in which smiles and codes become emoji. Enter sends it, as in the chat.</summary>
public sealed class EmojiSheet : Behaviour
{
    [Stored] TextField line;
    [Stored] ChatEmojisViewController emojis;
    [Stored] Label said;

    protected override void OnStarted()
    {
        emojis.TurnOn();
        line.Submitted.Add(Send);
    }

    void Send(string text)
    {
        EmojiInputHelper.ParseForEmoticons(ref text, true);
        GameEvents.UI_CHAT_ON_MESSAGE_SEND.Post(text);
        said.Text = text;
        line.Text = "";
    }
}
