using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.CameraController;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Ships;

namespace Vantro.Orvex.Navigation;

/// <summary>A ship that can be scanned part by part: a button for each part, and the cameras that frame them.</summary>
public class ShipController : Behaviour
{
    const string ClickPointsName = "scanComponents";

    [Stored(Optional = true)] public SceneObject ShipUICanvas;
    [Stored(Optional = true)] public SceneObject ShipUIScanButton;

    /// <summary>Frames the whole ship.</summary>
    public Camera Camera { get; private set; }

    /// <summary>One for each part, like the three lists that follow.</summary>
    public List<Camera> ComponentCameras { get; private set; }
    public List<Transform> SpotTransforms { get; private set; }
    public List<Transform> CameraLookAtPoint { get; private set; }
    public List<Button> Buttons { get; private set; }
    public ShipUI ShipUI { get; private set; }
    public Transform SelectedSpot { get; private set; }
    public CameraConstraints DetailViewCameraConstraints { get; private set; }

    protected override void OnCreated()
    {
        if (GetComponent<ShipScanningHolder>() is { } holder && holder != null)
            TakeParts(holder);

        if (Camera == null || ShipUI == null || ComponentCameras == null)
            return;

        DetailViewCameraConstraints = GetComponent<CameraConstraints>();
        Camera.Transform.Rotation = Turns.Look(Transform.Position - Camera.Transform.Position);
    }

    public void ShowClickPoints()
    {
        if (SpotTransforms == null || ShipUI == null)
            return;

        ShipUI.ShowClickPoints(SpotTransforms);
    }

    public void HideClickPoints()
    {
        if (SpotTransforms == null || ShipUI == null)
            return;

        SelectedSpot = null;
        ShipUI.HideClickPoints();
    }

    void TakeParts(ShipScanningHolder holder)
    {
        (SpotTransforms, CameraLookAtPoint, ComponentCameras, Buttons) = ([], [], [], []);
        foreach (var part in holder.Components)
        {
            SpotTransforms.Add(part.ComponentUiHolder);
            CameraLookAtPoint.Add(part.ComponentCamera.LookAt);
            ComponentCameras.Add(part.ComponentCamera.Camera);
            var button = Instantiate(ShipUIScanButton, part.ComponentUiHolder);
            button.Transform.LocalPosition = Vector3.Zero;
            Buttons.Add(button.GetComponentInChildren<Button>(true));
        }

        var whole = holder.ScanGeneralComponent;
        (SelectedSpot, Camera) = (whole.ComponentCamera.LookAt, whole.ComponentCamera.Camera);
        ShipUI = Instantiate(ShipUICanvas, whole.ComponentUiHolder).GetComponentInChildren<ShipUI>(true);
        foreach (var child in holder.Transform.Children)
            if (child.Name.Contains(ClickPointsName))
                ShipUI.ClickPoint = child.SceneObject;
        ShipUI.ClickPoint.SetActiveWithNullCheck(false);
    }
}
