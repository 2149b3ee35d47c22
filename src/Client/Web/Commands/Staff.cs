namespace Velmora;

// The staff and their trainings.
partial class WebRequest2
{
    public WebRequest2 getStaffInvenList() => Add(WebProtocol.getStaffInvenList);
}
