using System.Reflection;

namespace Solvira.Core;

/// <summary>One binding: creates the instance, fills its marked members and starts it.</summary>
public sealed class DiHandler
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private Type? _type;
    private object? _instance;
    private bool _isSingleton;

    internal bool NeedSetup { get; set; } = true;

    public void AddDependency<TClass>() where TClass : class => _type = typeof(TClass);

    /// <summary>Creates the instance now and keeps it.</summary>
    public DiHandler AsSingleton()
    {
        _isSingleton = true;
        _instance = Create();
        return this;
    }

    /// <summary>Uses a finished instance, which is neither filled nor initialised.</summary>
    public DiHandler AsSingleton<T>(T instance) where T : class
    {
        _isSingleton = true;
        _instance = instance;
        NeedSetup = false;
        return this;
    }

    internal object? Setup()
    {
        if (!NeedSetup)
            return _instance;
        // First of all, so that two services that need each other find an end.
        NeedSetup = false;
        object instance = _instance = _isSingleton && _instance != null ? _instance : Create();
        // A class does not see what is private in its base.
        for (Type? type = instance.GetType(); type != null; type = type.BaseType)
            Introduce(instance, type);
        (instance as IInitializable)?.Initialize();
        if (instance is IUpdatable updatable)
            DiContainer.Join(updatable);
        return instance;
    }

    internal void Clear()
    {
        if (_instance is IUpdatable updatable)
            DiContainer.Leave(updatable);
        (_instance as IDisposable)?.Dispose();
        _instance = null;
        NeedSetup = true;
    }

    private static void Introduce(object instance, Type type)
    {
        foreach (PropertyInfo property in type.GetProperties(Declared))
        {
            if (property.GetCustomAttribute<IntroduceAttribute>() is { } mark)
                property.SetValue(instance, DiContainer.Get(property.PropertyType, mark.Key));
        }

        foreach (FieldInfo field in type.GetFields(Declared))
        {
            if (field.GetCustomAttribute<IntroduceAttribute>() is { } mark)
                field.SetValue(instance, DiContainer.Get(field.FieldType, mark.Key));
        }
    }

    private object Create()
    {
        try
        {
            return Activator.CreateInstance(_type ?? throw new InvalidOperationException("The binding has no class."), true)!;
        }
        catch (TargetInvocationException error) when (error.InnerException != null)
        {
            throw error.InnerException;
        }
    }
}
