/*
 * Logs an error for each given field whose value is null or prints as "null". The overload that
 * takes names looks them up by reflection on the object's runtime type and hands the fields found
 * to the FieldInfo overload, which reads and reports them.
 */
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Client.Core;

/// <summary>Names in the log the fields of an object that were left empty.</summary>
public static class NullValidator
{
    const BindingFlags InstanceFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static void LogNullFields(object targetObject, string[] fieldNamesToBeChecked)
    {
        if (!IsDataValid(targetObject, fieldNamesToBeChecked))
        {
            Debug.LogErrorFormat("{0}::Invalid data supplied, exiting early.", nameof(NullValidator));
            return;
        }

        var type = targetObject.GetType();
        // GetField gives null for a name that matches no instance field, and OfType drops it, so
        // an unknown name is passed over without a message.
        LogNullFields(targetObject, fieldNamesToBeChecked
            .Where(name => !string.IsNullOrEmpty(name))
            .Select(name => type.GetField(name, InstanceFields))
            .OfType<FieldInfo>());
    }

    public static void LogNullFields(object targetObject, IEnumerable<FieldInfo> fieldsToBeChecked)
    {
        // The text is compared too, since an object that isn't null may still print as "null".
        foreach (var field in fieldsToBeChecked)
            if (field.GetValue(targetObject)?.ToString() is null or "null")
                Debug.LogErrorFormat("The field of type {0} and name {1} is null.", field.FieldType, field.Name);
    }

    public static bool IsDataValid(object targetObject, object[] fieldsToBeChecked) =>
        targetObject != null && !fieldsToBeChecked.IsNullOrEmpty();
}
