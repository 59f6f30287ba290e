/*
 * Guards and thins out writes to an animator's parameters, layers and triggers. The overloads that
 * take a name hash it and pass on to those that take an id, which test IsWritable, compare with
 * the present value where there is one to read, and switch the animator on through Awake just
 * before writing. The Safe variants first look for the parameter on the animator, and the
 * SetParameter family also reports whether the value differed. Nothing is kept here between calls;
 * the state lives in the animator.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Animation;

/// <summary>
/// Writes to animators only what changes something, so that one that has gone to sleep isn't woken for nothing. An
/// animator that is missing, or whose own object is switched off, is left alone.
/// </summary>
public static class AnimatorExtensions
{
    public static void SetBoolWrapper(this Animator? animator, string name, bool value) => animator.SetBoolWrapper(NameHash.Of(name), value);

    public static void SetBoolWrapper(this Animator? animator, int id, bool value)
    {
        // IsWritable must come first: it rules out null and silences warnings before the parameter
        // is read.
        if (IsWritable(animator) && animator.GetBool(id) != value)
            Awake(animator).SetBool(id, value);
    }

    public static void SetIntegerWrapper(this Animator? animator, string name, int value) => animator.SetIntegerWrapper(NameHash.Of(name), value);

    public static void SetIntegerWrapper(this Animator? animator, int id, int value)
    {
        if (IsWritable(animator) && animator.GetInteger(id) != value)
            Awake(animator).SetInteger(id, value);
    }

    public static void SetFloatWrapper(this Animator? animator, string name, float value) => animator.SetFloatWrapper(NameHash.Of(name), value);

    public static void SetFloatWrapper(this Animator? animator, int id, float value)
    {
        // Compares with a tolerance, so rounding noise in a value that is computed anew each frame
        // doesn't wake the animator.
        if (IsWritable(animator) && !IsSame(animator.GetFloat(id), value))
            Awake(animator).SetFloat(id, value);
    }

    public static void SetTriggerWrapper(this Animator? animator, string name) => animator.SetTriggerWrapper(NameHash.Of(name));

    public static void SetTriggerWrapper(this Animator? animator, int id)
    {
        // A trigger is read like a bool: while it is still set and not yet consumed, setting it
        // again would change nothing and is skipped.
        if (IsWritable(animator) && !animator.GetBool(id))
            Awake(animator).SetTrigger(id);
    }

    public static void ResetTriggerWrapper(this Animator? animator, string name) => animator.ResetTriggerWrapper(NameHash.Of(name));

    public static void ResetTriggerWrapper(this Animator? animator, int id)
    {
        // The reverse of setting: only a trigger that is still pending needs a reset.
        if (IsWritable(animator) && animator.GetBool(id))
            Awake(animator).ResetTrigger(id);
    }

    public static void SetLayerWeightWrapper(this Animator? animator, int layerIndex, float weight)
    {
        // An index of -1 is what a search for a layer gives when it finds none. The present weight
        // isn't compared, so each call that gets this far wakes the animator.
        if (IsWritable(animator) && layerIndex != -1)
            Awake(animator).SetLayerWeight(layerIndex, weight);
    }

    /// <summary>
    /// Unlike the other wrappers this has no guard: the animator must not be null, and it is
    /// switched on even if its object is inactive.
    /// </summary>
    public static void RebindWrapper(this Animator animator) => Awake(animator).Rebind();

    public static void SetBoolSafe(this Animator? animator, int id, bool value)
    {
        // Searches the parameters on each call, so it costs more than the plain wrapper; meant for
        // ids that the animator may not have.
        if (animator.ContainsParameter(id))
            animator.SetBoolWrapper(id, value);
    }

    public static void SetIntegerSafe(this Animator? animator, int id, int value)
    {
        if (animator.ContainsParameter(id))
            animator.SetIntegerWrapper(id, value);
    }

    public static void SetTriggerSafe(this Animator? animator, int id)
    {
        if (animator.ContainsParameter(id))
            animator.SetTriggerWrapper(id);
    }

    public static void ResetTriggerSafe(this Animator? animator, int id)
    {
        if (animator.ContainsParameter(id))
            animator.ResetTriggerWrapper(id);
    }

    /// <summary>True when the parameter is there and had another value.</summary>
    public static bool SetParameter(this Animator? animator, AnimatorParameterInfo parameterInfo, bool boolValue)
    {
        // The old value has to be read before the write, as afterwards both would be equal. True
        // tells that the values differed; the write itself still passes through IsWritable, which
        // skips an inactive object.
        if (!parameterInfo.IsPresent || animator == null || animator.GetBool(parameterInfo.ParameterNameHash) == boolValue)
            return false;
        animator.SetBoolWrapper(parameterInfo.ParameterNameHash, boolValue);
        return true;
    }

    /// <inheritdoc cref="SetParameter(Animator, AnimatorParameterInfo, bool)"/>
    public static bool SetParameter(this Animator? animator, AnimatorParameterInfo parameterInfo, int intValue)
    {
        if (!parameterInfo.IsPresent || animator == null || animator.GetInteger(parameterInfo.ParameterNameHash) == intValue)
            return false;
        animator.SetIntegerWrapper(parameterInfo.ParameterNameHash, intValue);
        return true;
    }

    /// <inheritdoc cref="SetParameter(Animator, AnimatorParameterInfo, bool)"/>
    public static bool SetParameter(this Animator? animator, AnimatorParameterInfo parameterInfo, float floatValue)
    {
        if (!parameterInfo.IsPresent || animator == null || animator.GetFloat(parameterInfo.ParameterNameHash) == floatValue)
            return false;
        animator.SetFloatWrapper(parameterInfo.ParameterNameHash, floatValue);
        return true;
    }

    /// <summary>True when the layer is there and the flag is now on, whether it was written or not.</summary>
    public static bool SetLayerParameter(this Animator? animator, AnimatorLayerInfo layerInfo, int hashedParameter, bool active)
    {
        if (!layerInfo.IsPresent)
            return false;
        // The result is the flag asked for, not a sign of change: passing false returns false even
        // when it has just switched the parameter off.
        animator.SetBoolWrapper(hashedParameter, active);
        return active;
    }

    /// <summary>True when the layer is there and the parameter had another value.</summary>
    public static bool SetLayerParameter(this Animator? animator, AnimatorLayerInfo layerInfo, int hashedParameter, int value)
    {
        // Here the result does mean a change, unlike in the bool overload, so the old value is
        // compared before writing.
        if (!layerInfo.IsPresent || animator == null || animator.GetInteger(hashedParameter) == value)
            return false;
        animator.SetIntegerWrapper(hashedParameter, value);
        return true;
    }

    /// <summary>
    /// Null gives false, and the attribute tells the compiler that true means not null, so callers
    /// need no check of their own.
    /// </summary>
    public static bool ContainsParameter([NotNullWhen(true)] this Animator? animator, int parameterNameHash)
    {
        if (animator == null)
            return false;

        var parameters = animator.Parameters;
        for (var i = 0; i < parameters.Count; i++)
            if (parameters[i].Hash == parameterNameHash)
                return true;
        return false;
    }

    /// <summary>Starts the time to sleep anew.</summary>
    public static void ResetDisablers(this Animator animator)
    {
        foreach (var disabler in animator.GetListeners<UI.DisableAnimatorBehaviour>())
            disabler.Reset();
    }

    /// <summary>
    /// Has a side effect besides the test: it turns off the animator's warnings, which also covers
    /// the reads that callers make right after it. Only the object's own switch counts, so one that
    /// is active under an inactive parent still passes.
    /// </summary>
    static bool IsWritable([NotNullWhen(true)] Animator? animator)
    {
        if (animator == null)
            return false;
        animator.LogsWarnings = false;
        return animator.SceneObject.ActiveSelf;
    }

    /// <summary>
    /// Enables before the caller's write and returns the same animator, so that both fit in one
    /// expression. Call it only once a write is certain, or sleeping animators wake for nothing.
    /// </summary>
    static Animator Awake(Animator animator)
    {
        animator.Enabled = true;
        return animator;
    }

    /// <summary>
    /// The tolerance is a millionth of the larger magnitude: 100 and 100.00005 are the same, as
    /// 0.0001 is allowed, but 1 and 1.00001 differ. The tiny lower bound matters for two zeros,
    /// where the relative part is 0 and 0 &lt; 0 would call them different. NaN equals nothing
    /// here, so it is written each time.
    /// </summary>
    static bool IsSame(float a, float b) =>
        Math.Abs(a - b) < Math.Max(0.000001f * Math.Max(Math.Abs(a), Math.Abs(b)), float.Epsilon * 8);
}
