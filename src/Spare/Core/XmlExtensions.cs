/*
 * Finds XML children by name, and turns objects into XML text and back; both ways build their
 * serializer from T, so text should be read with the T that wrote it.
 */
using System.Xml;
using System.Xml.Serialization;

namespace Tarnwick
{
    public static class XmlDocumentExtensions
    {
        /// <summary>The direct children of exactly that name.</summary>
        public static List<XmlNode> ChildNodesWithName(this XmlNode node, string name) =>
            [.. node.ChildNodes.Cast<XmlNode>().Where(child => child.Name == name)];
    }
}

namespace Tarnwick.Utils
{
    /// <summary>Any object as XML text and back.</summary>
    public static class Serializer
    {
        public static string Serialize<T>(T value)
        {
            using var text = new StringWriter();
            // The declared T counts, not the value's own type: a subclass that T doesn't declare
            // throws.
            new XmlSerializer(typeof(T)).Serialize(text, value);
            return text.ToString();
        }

        public static T? Deserialize<T>(string xml)
        {
            using var reader = XmlReader.Create(new StringReader(xml));
            // Malformed text throws InvalidOperationException.
            return (T?)new XmlSerializer(typeof(T)).Deserialize(reader);
        }
    }
}
