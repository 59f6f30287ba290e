/*
 * Shows a message whose layout comes as text in its "render_code" property: the text is parsed,
 * the result rendered, and the impression reported once it is drawn.
 */
namespace Halvane.InAppMessaging;

public class RichMessageService(IInAppMessagingService service, ISchemaParserApi schemaParserApi, ISchemaRenderApi schemaRenderApi) : IRichMessageService
{
    const string RenderCode = "render_code";
    const string ScreenCategory = "RICH MESSAGE";

    public void TriggerRichMessage(InAppMessage message, string placement)
    {
        // Also true when there are no properties at all, as null isn't true.
        if (message.TemplateProperties?.ContainsKey(RenderCode) != true)
        {
            ZRLogger.LogWarning("[MESSAGING SDK] Tried to trigger Rich Message without render code. Message: " + message.Id);
            service.DeleteMessage(message.Id);
            return;
        }

        // A code that is empty or no text ends here, but the message stays.
        if (message.TextOf(RenderCode) is not { Length: > 0 } renderCode)
            return;

        schemaParserApi.ParseSchema(message.Id, renderCode, layout =>
        {
            if (layout is not SchemaContainerRender schema)
                return;

            // A message that can't be shown, or not yet, doesn't count.
            schema.Drawn = () => service.HandleImpression(message.Id, message.Name, UIScreenType.Popup, ScreenCategory, ScreenCategory, null, null, null, null, null);
            // Comes after Drawn is set, so that no drawing goes unreported.
            schemaRenderApi.Render(schema);
        });
    }
}
