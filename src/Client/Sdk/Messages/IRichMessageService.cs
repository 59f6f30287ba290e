namespace Halvane.InAppMessaging;

public interface IRichMessageService
{
    /// <summary>Shows a message that brings its own layout, once its pictures are here.</summary>
    void TriggerRichMessage(InAppMessage message, string placement);
}
