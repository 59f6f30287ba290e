/*
 * Ties the events of a drag controller to movements and sounds. OnStarted subscribes the Play
 * methods, and from then on the events alone drive them. An accepted item is punched in scale
 * where it is, while a rejected or misplaced one goes through ShakeItemThenTweenPositionBack,
 * which finally gives it back its old parent.
 */
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>How a <see cref="DragDropController"/> answers: items that fit jump, others tremble and go home.</summary>
public class DragDropEffects : Behaviour
{
    const float PunchSeconds = 0.2f;
    const float ShakeSeconds = 0.2f;
    const float WaySeconds = 0.5f;
    const float ShakeStrength = 5;
    const int Vibrato = 10;

    [Stored] DragDropController dragDropController;
    [Stored(Optional = true)] AudioComponent? acceptedSound;
    [Stored(Optional = true)] AudioComponent? rejectedSound;
    [Stored(Optional = true)] AudioComponent? invalidReleaseSound;
    [Stored] Vector3 punchScale = new(0.15f);

    protected override void OnStarted()
    {
        // The A and B events share their handlers, so both groups of slots answer alike.
        dragDropController.OnAcceptedItemIntoSlotsA += PlayAcceptedEffects;
        dragDropController.OnAcceptedItemIntoSlotsB += PlayAcceptedEffects;
        dragDropController.OnRejectedItemIntoSlotsA += PlayRejectedEffects;
        dragDropController.OnRejectedItemIntoSlotsB += PlayRejectedEffects;
        dragDropController.OnDropNotInASlot += PlayNotValidReleaseEffects;
    }

    public void PlayAcceptedEffects(DropSlot slot, DragableItem item, DropSlot? oldSlot)
    {
        Tweens.PunchScale(item.Transform, punchScale, PunchSeconds, Vibrato);
        Play(acceptedSound, item);
    }

    public void PlayRejectedEffects(DropSlot slot, DragableItem item)
    {
        Play(rejectedSound, item);
        ShakeItemThenTweenPositionBack(item);
    }

    public void PlayNotValidReleaseEffects(DragableItem item)
    {
        Play(invalidReleaseSound, item);
        ShakeItemThenTweenPositionBack(item);
    }

    /// <summary>
    /// The steps follow each other, 0.2 seconds of shaking and 0.5 of travel. ResetPosition has to
    /// wait for the end, because it puts the item at its start position at once, which would leave
    /// no way to show.
    /// </summary>
    public void ShakeItemThenTweenPositionBack(DragableItem item) =>
        Tweens.Sequence()
            .Append(Tweens.Shake(item.Transform, new Vector3(ShakeStrength, ShakeStrength, 0), ShakeSeconds))
            .Append(Tweens.Move(item.Transform, item.StartPosition, WaySeconds))
            .EndsWith(item)
            .OnComplete(item.ResetPosition);

    /// <summary>
    /// A sound that isn't set means silence; the movement still plays.
    /// </summary>
    static void Play(AudioComponent? sound, DragableItem item)
    {
        if (sound != null)
            sound.Play(item.SceneObject);
    }
}
