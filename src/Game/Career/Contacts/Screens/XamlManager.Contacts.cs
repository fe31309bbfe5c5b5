/*
 * Opens the relationships screen by giving the shell a factory for its view model.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToRelationships() => Shell.Open(main => new RelationshipsViewModel(main));
}
