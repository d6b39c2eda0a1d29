using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Solvira.Engine;

/// <summary>Copies of nodes, for rows that repeat a hidden template.</summary>
public sealed partial class Node
{
    /// <summary>
    /// A copy of the node with everything below it, not yet on a stage. Components keep their public settings; what
    /// pointed to something in the original, a handler included, points to its copy. Private state starts anew, so
    /// that a component which listens to its neighbours should do so in <see cref="Component.OnEnabled"/>: a template
    /// that was never shown has not got there.
    /// </summary>
    public Node Clone() => new Copier(static _ => true, static _ => true, false).Copy(this);

    /// <summary>
    /// A copy that shows the same and does nothing, to stand in for a node that goes away. It holds the pictures,
    /// texts and masks of the node and of the children that are wanted, each where it lies now.
    /// </summary>
    public Node CloneLook(Func<Node, bool> wanted) =>
        new Copier(wanted, static component => component is Graphic or Mask or PictureMask, true).Copy(this);

    /// <summary>Knows the copy of everything that was copied already.</summary>
    private sealed class Copier(Func<Node, bool> wantsChild, Func<Component, bool> wantsComponent, bool keepsLayout)
    {
        private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
        private readonly HashSet<object> _inside = new(ReferenceEqualityComparer.Instance);

        public Node Copy(Node original)
        {
            FindInside(original);
            CopyNodes(original, original.Place);
            // Settings come last: they may point anywhere in the tree.
            foreach (Component component in _inside.OfType<Component>())
                CopySettings(component, (Component)CopyOf(component)!);
            return (Node)_copies[original];
        }

        private void FindInside(Node node)
        {
            _inside.Add(node);
            _inside.UnionWith(node._components.Where(wantsComponent));
            foreach (Node child in node._children.Where(wantsChild))
                FindInside(child);
        }

        private Node CopyNodes(Node original, Place place)
        {
            var copy = new Node(original.Name, place)
            {
                Tag = original.Tag,
                Active = original.Active,
                Center = original.Center,
                Scale = original.Scale,
                Rotation = original.Rotation,
                Alpha = original.Alpha,
                Interactable = original.Interactable,
                LetsTouchesThrough = original.LetsTouchesThrough,
            };
            _copies[original] = copy;
            foreach (Component component in original._components.Where(_inside.Contains))
                copy.Add((Component)CopyOf(component)!);
            foreach (Node child in original._children.Where(_inside.Contains))
                copy.Add(CopyNodes(child, keepsLayout ? WhereItLies(child) : child.Place));
            return copy;
        }

        /// <summary>The place that its parent's group has given it, without the group.</summary>
        private static Place WhereItLies(Node node) =>
            new(node.Parent!.Pivot, node.Parent.Pivot, node.Pivot, node.Transform.Translation, node.Size);

        /// <summary>What a setting of a copy should be: things outside of the tree stay the same.</summary>
        private object? CopyOf(object? value)
        {
            if (value == null)
                return null;
            if (_copies.TryGetValue(value, out object? copy))
                return copy;
            return value switch
            {
                Component component when _inside.Contains(component) => _copies[component] = Plan.Of(component).Make(component, CopyOf),
                Delegate handler => Delegate.Combine([.. handler.GetInvocationList().Select(Rebind)]),
                Array { Rank: 1 } array => CopyItems(array, (IList)array.Clone()),
                IList list when IsList(list) => CopyItems(list, (IList)Activator.CreateInstance(list.GetType())!),
                _ when IsClosure(value) && KnowsInside(value, []) => CopyClosure(value),
                _ => value,
            };
        }

        private Delegate Rebind(Delegate handler) =>
            handler.Target is { } target && CopyOf(target) is { } copy && copy != target
                ? Delegate.CreateDelegate(handler.GetType(), copy, handler.Method)
                : handler;

        private IList CopyItems(IList from, IList to)
        {
            for (int i = 0; i < from.Count; i++)
            {
                if (to.IsFixedSize)
                    to[i] = CopyOf(from[i]);
                else
                    to.Add(CopyOf(from[i]));
            }

            return to;
        }

        /// <summary>Variables that a handler took along from the method in which the template was built.</summary>
        private object CopyClosure(object closure)
        {
            object copy = _copies[closure] = RuntimeHelpers.GetUninitializedObject(closure.GetType());
            foreach (FieldInfo field in FieldsOf(closure))
                field.SetValue(copy, CopyOf(field.GetValue(closure)));
            return copy;
        }

        /// <summary>Whether such variables lead into the tree. Others are shared, so that a handler still counts in its caller's number.</summary>
        private bool KnowsInside(object? value, HashSet<object> seen) =>
            value != null && (_inside.Contains(value)
                || (value is Delegate handler && handler.GetInvocationList().Any(one => KnowsInside(one.Target, seen)))
                || (IsClosure(value) && seen.Add(value) && FieldsOf(value).Any(field => KnowsInside(field.GetValue(value), seen))));

        private static FieldInfo[] FieldsOf(object closure) =>
            closure.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

        private void CopySettings(Component original, Component copy)
        {
            foreach (PropertyInfo setting in Plan.Of(original).Settings)
                setting.SetValue(copy, CopyOf(setting.GetValue(original)));
        }

        private static bool IsList(IList list) =>
            list.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>);

        private static bool IsClosure(object value) =>
            value.GetType() is { IsValueType: false } type && type.IsDefined(typeof(CompilerGeneratedAttribute)) && type.Name.Contains("DisplayClass");
    }

    /// <summary>How the components of a type are made and what is set on them.</summary>
    private sealed class Plan
    {
        private const BindingFlags Anything = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.IgnoreCase;

        private static readonly ConcurrentDictionary<Type, Plan> Known = new();

        private readonly ConstructorInfo _constructor;

        private Plan(Type type)
        {
            _constructor = type.GetConstructors(Anything).MinBy(static constructor => constructor.GetParameters().Length)!;
            // A property without a field of its own only shows or changes others. Handlers come last, so that the
            // other settings do not call them.
            Settings = [.. type.GetProperties()
                .Where(property => property.SetMethod is { IsPublic: true, IsStatic: false } && property.GetMethod != null
                    && property.GetIndexParameters().Length == 0 && FieldBehind(type, property.Name) != null)
                .OrderBy(static property => property.PropertyType.IsAssignableTo(typeof(Delegate)))];
        }

        public PropertyInfo[] Settings { get; }

        public static Plan Of(Component component) => Known.GetOrAdd(component.GetType(), static type => new Plan(type));

        /// <summary>Makes a component with the arguments that the original got, as far as it still knows them.</summary>
        public Component Make(Component original, Func<object?, object?> copyOf)
        {
            object?[] arguments = [.. _constructor.GetParameters().Select(parameter =>
                FieldBehind(original.GetType(), parameter.Name!) is { } field && field.FieldType.IsAssignableTo(parameter.ParameterType)
                    ? copyOf(field.GetValue(original))
                    : parameter.HasDefaultValue ? parameter.DefaultValue : null)];
            return (Component)_constructor.Invoke(arguments);
        }

        /// <summary>The field in which the compiler or a programmer keeps a property or an argument.</summary>
        private static FieldInfo? FieldBehind(Type type, string name)
        {
            for (Type? declaring = type; declaring != null; declaring = declaring.BaseType)
            {
                FieldInfo? field = declaring.GetField($"<{name}>k__BackingField", Anything)
                    ?? declaring.GetField($"<{name}>P", Anything)
                    ?? declaring.GetField("_" + name, Anything);
                if (field != null)
                    return field;
            }

            return null;
        }
    }
}
