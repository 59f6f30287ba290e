/*
 * Prepares blackboard variables for the login: AddVariableIfNotExists creates them and
 * BindToProperty ties them to a component. The variable has to exist before it is bound.
 */
using System;

namespace Vantro.Orvex.Login;

public static class BlackboardSetupUtil
{
    public static void AddVariableIfNotExists(Blackboard? bb, string name, Type type)
    {
        // An existing variable of this name and type is left alone, so repeated setup keeps it.
        if (bb != null && bb.GetVariable(name, type) == null)
            bb.AddVariable(name, type);
    }

    /// <summary>Lets the variable read the property of the same name from now on.</summary>
    public static void BindToProperty<T>(Blackboard? bb, string varName, Type type, SceneObject go)
    {
        if (bb == null)
            return;

        // Property and variable are checked first, and each logs an error when missing. If the
        // object has no such component, the variable stays unbound without a log entry.
        if (type.GetProperty(varName) == null)
            Debug.LogErrorFormat("BlackboardSetup::BindToProperty() Could not find property {0} on type {1}", varName, type.Name);
        else if (bb.GetVariable<T>(varName) is not { } variable)
            Debug.LogErrorFormat("BlackboardSetup::BindToProperty() Could not find variable {0} on blackboard {1}", varName, bb);
        else if (go.GetComponent(type) is { } component)
            variable.BindToProperty(component, varName);
    }
}
