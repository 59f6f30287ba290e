namespace Halvane.Canvas;

public interface IInternalSchemaRenderApi
{
    void TrackButtonInteraction(UIInteractionType interactionType, SchemaData schemaData, string interactionObject);
}

public class InternalSchemaRenderApi(IAnalyticsEventApi? analyticsEventApi) : IInternalSchemaRenderApi
{
    public void TrackButtonInteraction(UIInteractionType interactionType, SchemaData schemaData, string interactionObject) => analyticsEventApi?.TrackUI(
        schemaData.ID, schemaData.ID, UIScreenType.Popup, CanvasPackage.ScreenCategory, schemaData.Context, interactionType, interactionObject);
}
