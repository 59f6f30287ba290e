/*
 * Maps the members of an enum to an integer animator parameter and back. Two static arrays, built
 * once for each T, pair a member with its number by position. State searches one array and takes
 * its answer from the other, falling back to the default state given at construction.
 */
using System;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Puts an animator into the state that a value of an enumeration stands for.</summary>
public struct SwitchAnimatorInfo<T> where T : struct, Enum
{
    public const string StatesLayerName = "States";
    public const string StateParameterName = "State";

    public static readonly int StateParameterHash = NameHash.Of(StateParameterName);

    static readonly T[] _tValues = Enum.GetNames<T>().Select(Enum.Parse<T>).ToArray();
    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below _tValues. A
    /// member whose number doesn't fit an int makes Convert throw.
    /// </summary>
    static readonly int[] _intValues = _tValues.Select(static value => Convert.ToInt32(value)).ToArray();

    readonly T _defaultState;
    AnimatorBinding _binding;
    AnimatorParameterInfo _stateIntParameter;

    public SwitchAnimatorInfo(Animator animator) : this(animator, default, "")
    {
    }

    public SwitchAnimatorInfo(Animator animator, T defaultStateValue, string customId)
    {
        _defaultState = defaultStateValue;
        _binding = new AnimatorBinding(animator, StatesLayerName, customId);
        _stateIntParameter = _binding.Find(StateParameterName);
    }

    public readonly int LayerIndex => _binding.LayerIndex;

    /// <summary>Writing either value switches the layer on.</summary>
    public bool Enabled
    {
        readonly get => Weight > 0;
        set => Weight = 1;
    }

    public float Weight
    {
        readonly get => _binding.Weight;
        set => _binding.Weight = value;
    }

    public T State
    {
        readonly get
        {
            if (!_stateIntParameter.IsPresent)
                return _defaultState;
            // For members numbered 0, 5 and 9, a parameter of 5 is found at place 1 and gives the
            // second member. A 7 is found nowhere, so place is -1 and the default state is
            // returned.
            var place = Array.IndexOf(_intValues, _binding.Get(_stateIntParameter, 0));
            return place < 0 ? _defaultState : _tValues[place];
        }
        // The value must be a named member of T: for another one IndexOf gives -1 and the array
        // access throws.
        set => _binding.Animator.SetParameter(_stateIntParameter, _intValues[Array.IndexOf(_tValues, value)]);
    }
}
